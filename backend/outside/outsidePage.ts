/** A page of somebody else, such as a payment service or Douyin, as simple as can be. */
export const outsidePage = (title: string, content: string) => `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>${title}</title>
  <style>
    body { margin: 0; padding: 96px 24px; color: #222; font: 15px/1.5 sans-serif; text-align: center }
    strong { display: block; margin: 8px 0 48px; font-size: 36px }
    button, a { display: block; width: 100%; max-width: 320px; margin: 12px auto; border: 0; border-radius: 24px;
      font: inherit; line-height: 48px; text-decoration: none }
    button { background: #1677ff; color: #fff }
    a { color: #666 }
    video { max-width: 100%; max-height: 50vh; border-radius: 12px }
  </style>
  ${content}
</html>`
