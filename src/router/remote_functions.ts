import type { SearchContent } from '@/components/header/search_header_comp.vue'
import type { Tab } from '@/components/tabs/use_tabs'
import type { ChosenTab } from '@/globalData/TagClasslyInfo'

/**
 * All that pages ask of each other by name, grouped by who does it. What a function returns is its answer: `void` only
 * says that it is done, and with `never` none comes.
 */
declare module '@/packages/remote-func' {
  /** The start page, which all pages ask by `CallRemoteFunction`. `packages/routes` adds how pages are opened. */
  interface StartPageFunctions {
    /** The home tab stands: starts what could wait for that, and takes the launch picture away. */
    homeLoaded(): void
    /** Answers if somebody is logged in. If not, it starts the login and never answers: the user taps again. */
    loginToContinue(): void
    /** Ends the login at once, and answers three seconds later. With "topBar" a push message has asked for it. */
    userLogout(asked?: { status: 'topBar' }): void
    /** Loads the user's record anew for all pages that show it. Fails without a login. */
    updateUserStatus(): never

    // Nobody asks for these so far.
    /** As `updateUserStatus`, with an answer once the record should be there. */
    login(): void
    /** Answers if there is a connection, and fails without one. */
    networkOnlineToContinue(): void
  }

  /** The own page of a window, which the window's frames ask by `CallWindowFunction`. */
  interface WindowFunctions {
    // main
    /** Answers if the tab bar may show what was tapped there. */
    clickNavigationBar(button: ButtonInfo): void
    /** The assistant's button was tapped. */
    openRebotWin(): void

    // normal_header_win
    changeNormalHeaderTitle(header: { title?: string }): void

    // button_header_win
    /** What was tapped in the header before the list that asks had started. */
    chosenTab(): ChosenTab | undefined

    // search_classly_header_win
    /** The word that the tabs have searched last, for a tab that opens later. */
    searchedWord(): string

    // qr_code_scan_win
    /** Does what was tapped in the frame over the camera. */
    qrCodeControlClickButtonInfo(control: ScanControl): never

    // normal_classly_header_win, which no route opens so far
    changeHeaderTitle(header: { title?: string }): void
    changeHeaderTagList(header: { tagList?: Tab[] }): void
  }

  /** A frame, which the page of its window, or a frame beside it, asks by `CallFrameFunction`. */
  interface FrameFunctions {
    // The main window: the tab bar, and what 发布 opens.
    navigation_bar_frm: { setNavigationBar(button: Pick<ButtonInfo, 'buttonType'>): never }
    issue_type_pop_frm: { closeFrame(): never }

    // Windows with a search in their header, which tells what is typed there.
    recommend_search_frm: { InputSearchInfo(search: SearchContent): void }
    homepage_search_bar_frm: { selectedSearchInfo(search: SearchContent): void }
    /** Nobody asks for this so far. */
    search_disease_result_frm: { ClickSearchBtn(search: SearchContent): void }

    // Windows with a button at the right of their title: 一键已读, 确定 and the one that shares.
    message_frm: { clearMessageList(): void }
    image_clip_frm: { saveClipedImage(): never }
    test_result_frm: { openSharePop(): void }

    /** The user has written a reply: loads the list of their own comments anew. */
    my_comment_list_frm: { myReplyCommentToOthers(): void }
  }
}

export type ButtonType = 'home' | 'quickSearch' | 'issue' | 'healthy' | 'my'

/** A button of the tab bar that was tapped, and what the bar shows meanwhile. */
export interface ButtonInfo {
  buttonType: ButtonType
  clickIndex?: number
  issueOpenStatus: boolean
  currentShowIndex?: number
  currentShowType: ButtonType
}

export type ScanControl = { buttonType: 'close' | 'photo' } | { buttonType: 'flashlight'; status: boolean }
