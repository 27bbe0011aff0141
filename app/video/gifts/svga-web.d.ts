/** What is used of the package, whose own types the compiler doesn't find. */
declare module 'svga-web' {
  type Film = object
  export class Parser {
    /** Never settles for a file that is broken. */
    do(file: ArrayBuffer): Promise<Film>
    destroy(): void
  }
  export class Player {
    constructor(canvas: HTMLCanvasElement)
    /** With the second it draws nothing while it is out of sight. */
    set(how: { loop: true | number; intersectionObserverRender: boolean }): void
    mount(film: Film): Promise<void>
    $on(event: 'end', run: () => void): void
    start(): void
    pause(): void
    resume(): void
    clear(): void
    destroy(): void
  }
}
