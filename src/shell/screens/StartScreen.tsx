import Redirect from "../root/Redirect";
import { homePath } from "../routes/homePath";
import { MenuPathResolver } from "../routes/MenuPathResolver";

type Props = {
  /** The menu target to open in place of the org's start page. */
  forward?: string;
};

/** Leads to the start page of the org that is open. */
export default function StartScreen({ forward }: Props) {
  return <Redirect to={forward ? MenuPathResolver.pathFromTarget(forward) : homePath()} />;
}
