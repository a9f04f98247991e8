import { graphql, type ResultOf } from "../../core/server/graphql";

/**
 * All that the client reads of a dispatch. Every question asks for the same fields: records share the cache, and
 * one that arrives with fewer would make the open lists ask again.
 */
export const dispatchEntry = graphql(`
  fragment DispatchEntry on Dispatch {
    id
    displayName
    userId
    swimlaneId
    when
    authorId
    icon
    color
    trackerId
    swimlaneIcon
    displayFormat
    displayExpression
    trackerName
    trackerHandle
    startTime
    endTime
    createdAt
    updatedAt
    authorName
    taskState
    taskTracker
    orgTitle
    globalTitle
    programStatus
    programId
    security
    labels
    serviceId
    batchId
    linkedId
    userLocationRegion
    userLocationCountry
    userLocationCity
    trackerConfig
    swimlaneConfig
    body
    blocks
    data
    attachments {
      id
      fileName
      displayName
      contentType
      contentLength
      createdAt
      updatedAt
      url
    }
    actions {
      id
      userId
      userName
      event
      updatedAt
      createdAt
      payload
    }
    comments {
      id
      userId
      userName
      createdAt
      updatedAt
      text
    }
  }
`);

/** A dispatch as the server sends it. */
export type DispatchEntry = ResultOf<typeof dispatchEntry>;
