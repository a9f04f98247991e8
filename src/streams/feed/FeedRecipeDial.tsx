import { useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { DispatchDialogs } from "../../ui/embedded";
import FloatingDial from "../../ui/menus/FloatingDial";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import type { DispatchEditorOptions } from "../editor/DispatchEditorOptions";
import type { FeedRecipe } from "./FeedOptions";

type Props = { actions: readonly FeedRecipe[]; context?: string };

/** What a stream offers to write. */
export default function FeedRecipeDial({ actions, context }: Props) {
  const [isOpen, setOpen] = useState(false);
  const [chosen, setChosen] = useState<DispatchEditorOptions>();
  const offered = actions.filter(({ rule }) => !rule || RuleEngine.run(rule, { userId: AppContext.userId }));
  return (
    <>
      <FloatingDial
        color="primary"
        open={isOpen}
        toggle={setOpen}
        actions={offered.map(({ title = "", icon, options = {} }, index) => ({
          key: index,
          title,
          icon,
          onClick: () => setChosen(options.user === "$context" ? { ...options, user: context } : options),
        }))}
      />
      {chosen && (
        <DispatchDialogs
          action={DispatchDisplayAction.New}
          dispatchOpts={chosen}
          onClose={() => setChosen(undefined)}
        />
      )}
    </>
  );
}
