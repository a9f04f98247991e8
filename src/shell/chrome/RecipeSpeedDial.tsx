import type { ComponentType } from "react";
import { useNavigate } from "react-router";
import { EntryVisibility } from "../../core/org/EntryVisibility";
import { runAction } from "../../pages/behaviors/runAction";
import { DispatchEditor, ManagedLayoutDialog } from "../../ui/embedded";
import { useLastingState } from "../../ui/layout/thrownPage";
import FloatingDial from "../../ui/menus/FloatingDial";
import type { MenuEntry } from "../routes/MenuEntry";

type Props = { recipes: MenuEntry[]; show: boolean; toggle: (isOpen?: boolean) => void };

/** Shortcuts that open a dialog in place of a screen. */
const dialogs: Record<string, ComponentType<{ opts?: object; open: boolean; close: () => void }>> = {
  post: DispatchEditor,
  form: ManagedLayoutDialog,
};

/** The org's shortcuts for making something new. */
export default function RecipeSpeedDial({ recipes, show, toggle }: Props) {
  const [chosen, setChosen] = useLastingState<MenuEntry | undefined>("recipe", undefined);
  const navigate = useNavigate();
  const ChosenDialog = chosen && dialogs[chosen.target];

  const choose = (recipe: MenuEntry) => {
    if (dialogs[recipe.target]) setChosen(recipe);
    else runAction(recipe, navigate);
  };

  return (
    <>
      <FloatingDial
        open={show}
        toggle={toggle}
        actions={recipes
          .filter((recipe) => EntryVisibility.shouldDisplay(recipe))
          .map((recipe, index) => ({
            key: recipe.runtime ?? index,
            title: recipe.title || recipe.name || "",
            icon: recipe.icon,
            onClick: () => choose(recipe),
          }))}
      />
      {ChosenDialog && <ChosenDialog opts={chosen.options} open close={() => setChosen(undefined)} />}
    </>
  );
}
