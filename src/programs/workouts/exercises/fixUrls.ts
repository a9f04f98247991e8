/** Exercise texts name their pictures without a scheme, which a phone's shell doesn't understand. */
export const fixUrls = (text = ""): string =>
  text.replaceAll(/src="\/\//gi, 'src="https://').replaceAll("\r\n\t", "");
