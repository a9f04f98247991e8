import { useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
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
          </>
        )}
      </output>
    </TesterPage>
  );
}
