import ConsoleShell from "./ConsoleShell";
import { SystemConsoleMenu } from "./SystemConsoleMenu";

/** The console of the platform's own staff. */
export default function SystemAdminShell({ module }: { module?: string }) {
  return <ConsoleShell menu={SystemConsoleMenu} target={module} />;
}
