import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";

/** The way to the login provider of the edition that has one of its own. */
export const SingleSignOnUrl = {
  buildUrl(): string {
    const app = Platform.isWeb ? "web" : "app";
    const values = [
      ["response_type", "code"],
      ["client_id", settings.DRAVIK_CLIENT_ID],
      ["redirect_uri", `https://${settings.PRODUCTION_REST_HOST}/auth/connect/dravik?app=${app}`],
      ["scope", "openid"],
    ] as const;
    const query = values.map(([key, value]) => `${key}=${encodeURIComponent(value)}`).join("&");
    return `${settings.MENDTRACK_LOGIN}/oauth/authorize?${query}`;
  },

  /** Reads the code and the e-mail address from the provider's last page; nothing on any other page. */
  readAnswer(address: string): { code: string; email: string } | undefined {
    if (!address.includes("finalize")) return undefined;
    const query = address.slice(address.lastIndexOf("?") + 1).replace(/#.*$/, "");
    const pairs = new Map(
      query.split("&").map((pair) => {
        const at = pair.indexOf("=");
        return at < 0 ? [decode(pair), ""] : [decode(pair.slice(0, at)), decode(pair.slice(at + 1))];
      }),
    );
    const code = pairs.get("code");
    const email = pairs.get("email");
    return code && email ? { code, email } : undefined;
  },
};

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
