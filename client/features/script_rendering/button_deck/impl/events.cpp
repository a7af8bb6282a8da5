/*
 * Turns button, help page and spin events into readable text, with enum values written by name.
 */
#include "client/features/script_rendering/button_deck/events.h"

#include "base/enum_name.h"
#include "base/format.h"

namespace qs::script_rendering {

std::string ButtonEvent::ToString() const {
  // The numbers in the text refer to the arguments by position, so a new value needs both a
  // placeholder and an argument at the matching place.
  return Format(
      "buttonId:{0}, msgLine1:{1}, msgLine2:{2}, autoplayActive:{3}, enabled:{4}, visible:{5}, "
      "secondaryDisplayState:{6}",
      EnumName(ButtonId), MsgLine1, MsgLine2, AutoplayActive, Enabled, Visible, EnumName(SecondaryDisplayState));
}

std::string HelpPageEvent::ToString() const {
  return Format("HelpPageEvent, Type: {0}, CurrentPage: {1}, PageCount: {2}", EnumName(Type), CurrentPage, PageCount);
}

std::string SpinProfiling::ToString() const {
  // The three line breaks are part of the text, so one spin takes four lines.
  return Format(
      "spinId: {0} StartTime: {1} \nPresentedTime: {2} SpinType: {3} \nWin: {4} Wager: {5} NetworkTimeMs: "
      "{6} \nTotalSpinTimeMs: {7} StartReason: {8} EndReason: {9}",
      SpinId, StartTime, PresentedTime, EnumName(SpinType), Win, Wager, NetworkTimeMs, TotalSpinTimeMs,
      EnumName(StartReason), EnumName(EndReason));
}

}  // namespace qs::script_rendering
