/**
 * Remembers how far everything around the element is scrolled, and answers what leads back there: a picture that is
 * partly out of sight is scrolled into it when it gets the focus again.
 */
export function keepInPlace(element: Element | null): () => void {
  const places: [Element, number][] = [];
  for (let area = element?.parentElement; area; area = area.parentElement)
    places.push([area, area.scrollTop]);
  return () => {
    for (const [area, top] of places) area.scrollTop = top;
  };
}
