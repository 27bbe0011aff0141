export interface Profile {
  /** The user's mobile number. */
  userID: string
  nick: string
  avatar: string
}

export interface Friend {
  userID: string
  profile: Profile
}

export type GroupType = 'work' | 'public' | 'meeting' | 'live'
type Role = 'owner' | 'admin' | 'member'

export interface Group {
  groupID: string
  type: GroupType
  name: string
  avatar: string
  /** The group's notice. */
  notification: string
  memberCount: number
  /** The user's own part in it; nobody's who isn't a member. */
  selfInfo?: { role?: Role; messageRemindType: string }
}

export interface Member extends Profile {
  /** The name that somebody goes by in this group. */
  nameCard: string
  role: Role
}

/** What a message says, by its kind. */
interface Payloads {
  /** A shared file is the text of its address, and has a name. */
  text: { text: string; name?: string }
  /** The same picture in several sizes. */
  picture: { imageInfoArray: { url: string; width?: number; height?: number }[] }
  file: { fileName: string; fileUrl: string }
  /** `second` is how long it lasts. */
  sound: { url: string; second?: number }
  face: { data: string }
  video: { videoUrl: string; videoFormat: string }
  custom: { data: string; description: string; extension: string }
  /** What happened in a group. */
  tip: { text: string }
  /** What the service itself has to say; 1 asks the user to let somebody into a group. */
  notice: { operationType: number; text: string }
}
export type Said = { [Type in keyof Payloads]: { type: Type; payload: Payloads[Type]; cloudCustomData?: string } }[keyof Payloads]

export type Message = Said & {
  ID: string
  conversationID: string
  /** "out" for the user's own. */
  flow: 'in' | 'out'
  from: string
  nick: string
  nameCard: string
  avatar: string
  /** In seconds; 0 when it isn't known. */
  time: number
  status: 'success' | 'fail' | 'sending'
  /** How much of its file has gone, from 0 to 1. */
  progress?: number
  /** Why it couldn't be sent. */
  failure?: string
  isRevoked: boolean
  isPeerRead: boolean
}

export interface Conversation {
  /** "C2C" and the other's user id, "GROUP" and the group's id, or "SYSTEM" for the service's notices. */
  conversationID: string
  type: 'C2C' | 'GROUP' | 'SYSTEM'
  unreadCount: number
  isPinned: boolean
  userProfile?: Profile
  groupProfile?: Group
  lastMessage?: {
    messageForShow: string
    isRevoked: boolean
    /** Nobody for what the service says itself. */
    fromAccount: string
    /** How the sender is known in the conversation. */
    fromName: string
    /** In seconds; 0 when it isn't known. */
    lastTime: number
  }
}

export interface MessagePage {
  /** Oldest first. */
  messageList: Message[]
  /** Where the next older page starts. */
  nextReqMessageID: string
  isCompleted: boolean
}
