import { AdminConsoleMenu } from "./AdminConsoleMenu";
import ConsoleShell from "./ConsoleShell";

/** The administration console of the current org. */
export default function AdminShell({ module }: { module?: string }) {
  return <ConsoleShell menu={AdminConsoleMenu} target={module} />;
}
