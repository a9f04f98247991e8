import { ButtonBase } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import ResponseKindMenu from "./ResponseKindMenu";
import { responseTexts } from "./responseTexts";

type ResponseChipProps = { taskState?: string | null; onChange: (kind?: string) => void };

/** What readers will be asked for. */
export default function ResponseChip({ taskState, onChange }: ResponseChipProps) {
  const [anchor, setAnchor] = useState<HTMLElement>();
  const text = responseTexts[taskState as keyof typeof responseTexts];
  if (!text) return null;
  return (
    <>
      <ButtonBase
        className="editor-line"
        aria-haspopup="menu"
        onClick={(event) => setAnchor(anchor ? undefined : event.currentTarget)}
      >
        <span className="editor-line-icon">
          <i aria-hidden className={text.icon} />
        </span>
        <FormattedMessage {...text.name} />
      </ButtonBase>
      {anchor && (
        <ResponseKindMenu
          anchor={anchor}
          responseId={taskState}
          toggle={() => setAnchor(undefined)}
          onChange={(kind) => {
            setAnchor(undefined);
            onChange(kind);
          }}
        />
      )}
    </>
  );
}
