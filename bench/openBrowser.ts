/*
 * Launches Chromium from the path in CHROMIUM, or from /usr/bin/chromium if that is unset.
 */
import { type Browser, chromium } from "@playwright/test";

export function openBrowser(...args: string[]): Promise<Browser> {
  const executablePath = process.env.CHROMIUM ?? "/usr/bin/chromium";
  return chromium.launch({ executablePath, args: ["--no-sandbox", ...args] });
}
