/** What is used of the package, whose own types the compiler doesn't find. */
declare module 'svga-web' {
  export interface Film {
    frames: number
    FPS: number
  }
  export class Parser {
    /** Never settles for a file that is broken. */
    do(file: ArrayBuffer): Promise<Film>
    destroy(): void
  }
  export class Player {
    readonly container: HTMLCanvasElement
    readonly currentFrame: number
    constructor(canvas: HTMLCanvasElement)
    set(how: { loop: number }): void
    mount(film: Film): Promise<void>
    /** "process": it has drawn a frame. */
    $on(event: 'process' | 'end', run: () => void): void
    start(): void
    destroy(): void
  }
}
