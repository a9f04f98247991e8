const tagOrComment = /<!--[\s\S]*?(?:-->|$)|<(\/?)([a-z][\w:-]*)(?=[\s/>])(?:"[^"]*"|'[^']*'|[^"'<>])*>/gi;

/** Replaces the text between the tags of an HTML document; the tags stay as they are. */
export function mapMarkupText(html: string, replace: (text: string, isInLink: boolean) => string): string {
  let result = "";
  let end = 0;
  let isInLink = false;
  for (const match of html.matchAll(tagOrComment)) {
    result += replace(html.slice(end, match.index), isInLink) + match[0];
    end = match.index + match[0].length;
    if (match[2]?.toLowerCase() === "a") isInLink = !match[1];
  }
  return result + replace(html.slice(end), isInLink);
}
