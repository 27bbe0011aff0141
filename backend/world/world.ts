/*
 * Builds one set of records and hands it out as a single object. People come before shops, whose
 * creation looks up its first owners among them; goods, the order book and claims then share those
 * same instances.
 */
import type { Hono } from 'hono'
import { answering } from '../kit.ts'
import { createAfterSales } from './afterSales.ts'
import { createGoods } from './goods.ts'
import { createOrderBook } from './orders.ts'
import { createPayments } from './payments.ts'
import { createPeople } from './people.ts'
import { createShops } from './shops.ts'

/** What all areas know, and the ways to answer from it. */
export function createWorld(app: Hono) {
  const people = createPeople()
  const payments = createPayments()
  const shops = createShops(people)
  return {
    app,
    people,
    payments,
    shops,
    goods: createGoods(people, shops),
    book: createOrderBook(people, payments),
    claims: createAfterSales(people, payments),
    ...answering(app, people),
  }
}

export type World = ReturnType<typeof createWorld>
