/** How much of the screen's width each page on the way may take, in percent. */
export const crumbWidth = (count: number): number => Math.max(Math.round(100 / count) - 20, 20);
