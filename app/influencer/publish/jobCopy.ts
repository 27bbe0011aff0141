/** Marks a text between two "#" as a tag. */
const TAG = /#(.+?)#/gs

/** What Douyin gets of a job's copy text: its tags, and the text without them. */
export const postWords = (text: string) => ({
  hashtag_list: JSON.stringify(text.includes('#') ? [...text.matchAll(TAG)].map(([, tag]) => tag) : ['流量Zubo']),
  title: text.replace(/#.*?#/gs, ''),
})

/** In an order that no one can foresee. */
export function shuffled<T>(items: T[]) {
  const rest = [...items]
  return items.map(() => rest.splice(Math.floor(Math.random() * rest.length), 1)[0]!)
}
