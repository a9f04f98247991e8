/**
 * A text that an org or the client wrote in its own language. In a page that reads from the right its question mark
 * and full stop stay at its own end.
 */
export function isolated<Text extends string | undefined>(text: Text, language: string): Text {
  return (language === "ar" && text ? `\u2068${text}\u2069` : text) as Text;
}
