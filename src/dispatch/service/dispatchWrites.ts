import { graphql } from "../../core/server/graphql";

export const createUserDispatch = graphql(`
  mutation createUserDispatch(
    $org: Uuid!
    $userId: Uuid!
    $when: LocalDate
    $trackerId: Uuid
    $body: String
    $data: String
    $blocks: String
    $taskState: String
    $taskTracker: Uuid
    $batchId: String
    $schemaId: Uuid
    $schemaRevision: Uuid
    $startTime: DateTime
    $endTime: DateTime
    $programStatus: String
    $programId: Uuid
    $security: String
    $linkedId: Uuid
    $inboxId: Uuid
    $inboxStepFrom: String
    $inboxStepTo: String
    $attachments: [Uuid!]
    $participants: [ParticipantEntry!]
  ) {
    createUserDispatch(
      org: $org
      userId: $userId
      when: $when
      trackerId: $trackerId
      body: $body
      data: $data
      blocks: $blocks
      taskState: $taskState
      taskTracker: $taskTracker
      schemaId: $schemaId
      schemaRevision: $schemaRevision
      startTime: $startTime
      endTime: $endTime
      batchId: $batchId
      programStatus: $programStatus
      programId: $programId
      linkedId: $linkedId
      security: $security
      inboxId: $inboxId
      inboxStepFrom: $inboxStepFrom
      inboxStepTo: $inboxStepTo
      attachments: $attachments
      participants: $participants
    ) {
      id
      result
      error
    }
  }
`);

export const createSwimlaneDispatch = graphql(`
  mutation createSwimlaneDispatch(
    $org: Uuid!
    $swimlaneId: Uuid!
    $when: LocalDate
    $trackerId: Uuid
    $body: String
    $data: String
    $blocks: String
    $taskState: String
    $taskTracker: Uuid
    $schemaId: Uuid
    $schemaRevision: Uuid
    $startTime: DateTime
    $endTime: DateTime
    $inboxId: Uuid
    $linkedId: Uuid
    $inboxStepFrom: String
    $inboxStepTo: String
    $attachments: [Uuid!]
    $participants: [ParticipantEntry!]
  ) {
    createSwimlaneDispatch(
      org: $org
      swimlaneId: $swimlaneId
      when: $when
      trackerId: $trackerId
      body: $body
      blocks: $blocks
      data: $data
      taskState: $taskState
      taskTracker: $taskTracker
      schemaId: $schemaId
      schemaRevision: $schemaRevision
      startTime: $startTime
      endTime: $endTime
      linkedId: $linkedId
      inboxId: $inboxId
      inboxStepFrom: $inboxStepFrom
      inboxStepTo: $inboxStepTo
      attachments: $attachments
      participants: $participants
    ) {
      id
      result
      error
    }
  }
`);

export const updateUserDispatch = graphql(`
  mutation updateUserDispatch(
    $org: Uuid!
    $id: String!
    $userId: Uuid!
    $when: LocalDate
    $trackerId: Uuid
    $linkedId: Uuid
    $body: String
    $blocks: String
    $data: String
    $taskState: String
    $taskTracker: Uuid
    $schemaId: Uuid
    $schemaRevision: Uuid
    $startTime: DateTime
    $endTime: DateTime
    $security: String
    $attachments: [Uuid!]
  ) {
    updateUserDispatch(
      org: $org
      id: $id
      userId: $userId
      when: $when
      trackerId: $trackerId
      body: $body
      blocks: $blocks
      data: $data
      taskState: $taskState
      taskTracker: $taskTracker
      schemaId: $schemaId
      schemaRevision: $schemaRevision
      startTime: $startTime
      endTime: $endTime
      linkedId: $linkedId
      security: $security
      attachments: $attachments
    ) {
      id
      result
      error
    }
  }
`);

export const updateSwimlaneDispatch = graphql(`
  mutation updateSwimlaneDispatch(
    $org: Uuid!
    $id: String!
    $swimlaneId: Uuid!
    $when: LocalDate
    $trackerId: Uuid
    $body: String
    $data: String
    $blocks: String
    $taskState: String
    $taskTracker: Uuid
    $schemaId: Uuid
    $schemaRevision: Uuid
    $startTime: DateTime
    $linkedId: Uuid
    $endTime: DateTime
    $attachments: [Uuid!]
  ) {
    updateSwimlaneDispatch(
      org: $org
      id: $id
      swimlaneId: $swimlaneId
      when: $when
      trackerId: $trackerId
      body: $body
      blocks: $blocks
      data: $data
      taskState: $taskState
      taskTracker: $taskTracker
      schemaId: $schemaId
      schemaRevision: $schemaRevision
      startTime: $startTime
      linkedId: $linkedId
      endTime: $endTime
      attachments: $attachments
    ) {
      id
      result
      error
    }
  }
`);
