import { ButtonBase } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import FaIcon from "../icons/FaIcon";
import { classNames } from "../layout/classNames";
import { pageNumbers } from "./pageNumbers";

type PaginationBarProps = {
  /** The page that is shown, from 0. */
  index: number;
  /** Of all items. */
  total: number;
  pageSize: number;
  onClick: (index: number) => void;
  className?: string;
};

/** Chooses a page of a list. */
export default function PaginationBar({ index, total, pageSize, onClick, className }: PaginationBarProps) {
  const { formatMessage } = useIntl();
  const count = Math.ceil(total / pageSize);
  const leadTo = (target: number) => ({
    disabled: target === index || target < 0 || target >= count,
    onClick: () => onClick(target),
  });
  return (
    <nav
      className={classNames("pagination-bar", className)}
      aria-label={formatMessage({ id: "pagination.label", defaultMessage: "Pages" })}
    >
      <ButtonBase {...leadTo(0)}>
        <FormattedMessage id="pagination.first" defaultMessage="First" />
      </ButtonBase>
      {pageNumbers(index, count).map((page) => (
        <ButtonBase
          key={page}
          aria-current={page === index ? "page" : undefined}
          onClick={() => page !== index && onClick(page)}
        >
          {page + 1}
        </ButtonBase>
      ))}
      <ButtonBase {...leadTo(index - 1)} aria-label={formatMessage(texts.previous)}>
        <FaIcon icon="chevron-left" />
      </ButtonBase>
      <ButtonBase {...leadTo(index + 1)} aria-label={formatMessage(texts.next)}>
        <FaIcon icon="chevron-right" />
      </ButtonBase>
      <ButtonBase {...leadTo(count - 1)}>
        <FormattedMessage id="pagination.last" defaultMessage="Last" />
      </ButtonBase>
    </nav>
  );
}

const texts = {
  previous: { id: "pagination.previous", defaultMessage: "Previous page" },
  next: { id: "pagination.next", defaultMessage: "Next page" },
};
