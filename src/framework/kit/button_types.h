// The buttons of popups by what they say, and the answers to a question.
#pragma once

namespace framework {

// For popupButton() and makeCommonPopupButton(). Yellow, unless the name tells another colour.
namespace button {
enum Type {
    BlueOk = 0,
    OrangeCancel = 1,
    BlueToTown = 6,
    BlueGo = 9,
    Claim = 15,
    Play = 17,
    BlueBook = 18,
    Buy = 21,
    BlueLeaveForGood = 23,
    Yes = 25,
    PaleNo = 27,
    PaleClose = 30,
    Retry = 35,
    BuyWithStar = 38,
    WatchWithIcon = 39,
    WatchBeforeStage = 40,
    ClaimQuest = 42,
    Ok = 43,
    PaleCancel = 44,
    Choose = 45,
    Change = 46,
    Apply = 47,
    CollectAll = 48,
};
}

// For makeNormalButton().
namespace normalButton {
enum Type { Ok = 0, ToTown = 6, Next = 7, Retry = 8 };
}

// What a question offers: vqPopupRequest::button1 and button2.
namespace offer {
enum Look { None = -1, Ok = 1, Cancel = 2, Retry = 5, Close = 6, Yes = 7, No = 8 };
}

// What comes back: the buttons by their place. The close button and the back key answer closeNumber.
namespace answer {
enum Place { Only = 0, Left = 0, Right = 1 };
}
}
