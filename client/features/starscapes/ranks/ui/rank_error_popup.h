#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

class StarscapesHomeModel;

// Opens in the next frame, because the screen that asks may still be opening on the same layer. The popup can replace
// that screen. Its button closes the star map.
Task<> OpenRankErrorPopup(views::IQuellstarViewManager& viewManager, StarscapesHomeModel& home,
                          CancellationToken screenClosed);

}  // namespace qs::starscapes
