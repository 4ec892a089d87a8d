/** Browsers show no start picture. */
export function keep(): void {}

export function hide(): void {}
