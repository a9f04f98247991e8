import { SpeedDial, SpeedDialAction } from "@mui/material";
import { type ComponentType, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { useNavigate } from "react-router";
import { EntryVisibility } from "../../core/org/EntryVisibility";
import { Platform } from "../../core/support/Platform";
import { BehaviorRunner } from "../../pages/behaviors/BehaviorRunner";
import FaIcon from "../../ui/components/FaIcon";
import { IconColorTable } from "../../ui/components/IconColorTable";
import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import { DispatchEditor, ManagedLayoutDialog } from "../../ui/embedded";
import type { Recipe } from "./shortcuts";

type Props = { recipes: Recipe[]; show: boolean; toggle: (isOpen?: boolean) => void };

/** Shortcuts that open a dialog in place of a screen. */
const dialogs: Record<string, ComponentType<{ opts?: object; open: boolean; close: () => void }>> = {
  post: DispatchEditor,
  form: ManagedLayoutDialog,
};

/** A touch that opens the dial must not close it again. */
const closeDelay = 500;

/** The org's shortcuts for making something new. */
export default function RecipeSpeedDial({ recipes, show, toggle }: Props) {
  const [chosen, setChosen] = useState<Recipe>();
  const openedAt = useRef(0);
  const navigate = useNavigate();
  const { formatMessage } = useIntl();
  const ChosenDialog = chosen && dialogs[chosen.target];

  const choose = (recipe: Recipe) => {
    if (dialogs[recipe.target]) setChosen(recipe);
    else BehaviorRunner.runAction(recipe, navigate);
    toggle(false);
  };

  return (
    <>
      <SpeedDial
        ariaLabel={formatMessage({ id: "shell.new", defaultMessage: "New" })}
        className="floating-primary floating-button"
        icon={<FaIcon icon="fas fa-plus" style={{ fontSize: 20 }} />}
        open={show}
        onOpen={(_, reason) => {
          // Passing over the dial or through it by keyboard doesn't open it.
          if (reason !== "toggle") return;
          openedAt.current = Date.now();
          toggle(true);
        }}
        onClose={() => Date.now() - openedAt.current >= closeDelay && toggle(false)}
        FabProps={{ color: "secondary" }}
        sx={{
          position: "fixed",
          right: 20,
          zIndex: ({ zIndex }) => zIndex.appBar + (show ? 2 : -1),
          bottom: `calc(${Platform.toolbarOnBottom ? 70 : 20}px + var(--safe-area-inset-bottom))`,
        }}
      >
        {recipes
          .filter((recipe) => EntryVisibility.shouldDisplay(recipe))
          .map((recipe, index) => (
            <SpeedDialAction
              key={recipe.runtime ?? index}
              icon={
                <i
                  aria-hidden
                  className={`${IconColorTable.Instance.iconClass(recipe.icon) ?? ""} align-middle`}
                />
              }
              onClick={() => choose(recipe)}
              slotProps={{
                tooltip: { title: recipe.title ?? recipe.name ?? "", open: true },
                staticTooltipLabel: { sx: { whiteSpace: "nowrap" } },
              }}
            />
          ))}
      </SpeedDial>
      {ChosenDialog && (
        <ResponsiveDialog open close={() => setChosen(undefined)} title={chosen.title}>
          <ChosenDialog opts={chosen.options} open close={() => setChosen(undefined)} />
        </ResponsiveDialog>
      )}
    </>
  );
}
