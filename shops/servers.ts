/** Where the back end of each shop is, by the folder of its build record. */
export const servers = {
  shop: import.meta.env.VITE_SHOP_URL ?? '/shop-backend/shop',
  takeaway: import.meta.env.VITE_TAKEAWAY_URL ?? '/shop-backend/takeaway',
  pet: import.meta.env.VITE_PET_SHOP_URL ?? '/shop-backend/pet',
}
