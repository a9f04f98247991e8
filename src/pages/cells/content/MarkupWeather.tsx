/** Org documents can name this kind; it has no content yet. */
export default function MarkupWeather() {
  return "MarkupWeather";
}
