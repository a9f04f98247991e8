import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { isMeaningful } from "../../expressions/conditions/isMeaningful";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { mistypedCondition } from "../../ui/forms/FormTextField";
import FaIcon from "../../ui/icons/FaIcon";
import QueryBox from "./QueryBox";
import { conditionHelp } from "./queryHelp";
import TesterPage from "./TesterPage";

/** Tells whether a condition holds for the admin who typed it. */
export default function ConditionTesterPage() {
  const [query, setQuery] = useState("");
  const [answer, setAnswer] = useState<ReturnType<typeof RuleEngine.runWithErrors>>();
  return (
    <TesterPage help={conditionHelp}>
      <QueryBox
        query={query}
        change={(text) => {
          setQuery(text);
          setAnswer(undefined);
        }}
        run={() => setAnswer(RuleEngine.runWithErrors(query, { userId: AppContext.userId }))}
      />
      <output className="query-result condition-answer">
        {answer?.wasError && <span className="condition-error">{answer.error}</span>}
        {answer && !answer.wasError && (
          <>
            <FaIcon
              icon={answer.result ? "fa fa-check" : "fa fa-times"}
              className={answer.result ? "text-success" : "text-danger"}
            />
            {answer.result ? " TRUE" : " FALSE"}
            {!isMeaningful(query) && (
              <p className="condition-error">
                <FormattedMessage {...mistypedCondition} />
              </p>
            )}
          </>
        )}
      </output>
    </TesterPage>
  );
}
