import { Button, MobileStepper } from "@mui/material";
import { useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { useStepFocus } from "../../ui/focus/useStepFocus";
import { targetSize } from "../../ui/forms/targetSize";
import { isUnsettled, whenSettled } from "../../ui/forms/whenSettled";
import FaIcon from "../../ui/icons/FaIcon";
import ScrollArea from "../../ui/layout/ScrollArea";
import { Stopwatch } from "../../ui/stopwatch/Stopwatch";
import type { PageFrame } from "../cells/CellProps";
import type { WizardPage } from "../LayoutDocument";
import { answersIn } from "./formFields";
import MarkupRows from "./MarkupRows";
import { usePage } from "./usePage";
import { nextWizardPage } from "./wizardSteps";

/** Pages that one goes through in order, as far as the shared values allow it. */
export default function LayoutWizard({ pages, ...frame }: PageFrame & { pages: readonly WizardPage[] }) {
  const [{ current, path }, setPlace] = useState(() => ({ current: 0, path: pages.slice(0, 1) }));
  const { config } = pages[current] ?? {};
  const step = useStepFocus(current);
  /** Steps that were left with something half typed or still uploading, which only their fields know. */
  const [halfTyped, setHalfTyped] = useState<readonly number[]>([]);
  const answers = answersIn(usePage((page) => page.shared));
  const canGoOn = current < pages.length - 1 && RuleEngine.processRules(config?.nextRules, answers);
  const canGoBack = current > 0 && RuleEngine.processRules(config?.prevRules, answers);

  const [stopwatch] = useState(() => new Stopwatch());
  useEffect(() => {
    stopwatch.start();
    return () => stopwatch.stop();
  }, [stopwatch]);

  const goOn = () => {
    frame.updateShared(`timePage${current}`, stopwatch.asSeconds());
    stopwatch.restart();
    const next = nextWizardPage(pages, current, answers);
    setPlace({ current: next, path: [...path, pages[next]!] });
  };
  const goBack = () => {
    const others = halfTyped.filter((index) => index !== current);
    setHalfTyped(step.current && isUnsettled(step.current) ? [...others, current] : others);
    stopwatch.reset();
    const earlier = pages.slice(0, current - 1);
    setPlace({
      current: current - 1,
      path: [...path.filter((page) => earlier.includes(page)), pages[current - 1]!],
    });
  };

  return (
    <>
      <MobileStepper
        variant="progress"
        position="static"
        steps={pages.length}
        activeStep={current}
        slotProps={{ progress: { color: "secondary" } }}
        backButton={
          <Button
            size="small"
            disabled={!canGoBack}
            onClick={goBack}
            startIcon={<FaIcon icon="arrow-left" />}
          >
            <FormattedMessage id="button.prev" defaultMessage="Prev" />
          </Button>
        }
        nextButton={
          <Button
            size="small"
            disabled={!canGoOn}
            onClick={whenSettled(goOn)}
            endIcon={<FaIcon icon="arrow-right" />}
          >
            <FormattedMessage id="button.next" defaultMessage="Next" />
          </Button>
        }
      />
      {pages.map(
        ({ rows }, index) =>
          (index === current || halfTyped.includes(index)) && (
            <div
              key={index}
              ref={index === current ? step : undefined}
              tabIndex={-1}
              hidden={index !== current}
              data-left={index !== current}
            >
              <ScrollArea
                className={Platform.isWeb ? undefined : "layout-step"}
                margin={
                  Platform.isWeb
                    ? "calc(80vh - 106px)"
                    : LayoutMetrics.calcHeight(LayoutMetrics.header, targetSize() + 16)
                }
              >
                <div className="layout-page">
                  <MarkupRows rows={rows} page={index} path={path} {...frame} />
                </div>
              </ScrollArea>
            </div>
          ),
      )}
    </>
  );
}
