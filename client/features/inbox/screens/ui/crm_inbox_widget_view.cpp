/*
 * Turns an unread count and an enabled flag into the look of the inbox button. Initialize puts the
 * widget into its state without unread messages and passes button clicks on to OpenCrmInbox; after
 * that Show, Hide and SetButtonInteractable may come in any order.
 */
#include "client/features/inbox/screens/ui/crm_inbox_widget_view.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::inbox::CrmInboxWidgetView>;

namespace qs::inbox {
namespace {

constexpr AnimatorHash kHasUncollectedRewards = "hasUncollectedRewards";
constexpr AnimatorHash kIsDisabled = "isDisabled";

}  // namespace

void CrmInboxWidgetView::Initialize() {
  WidgetAnimator->SetBool(kHasUncollectedRewards, false);
  UnreadMessageWarning->SetActive(false);
  OpenButton->Clicked += {this, [this] { OpenCrmInbox(); }};
}

void CrmInboxWidgetView::Show(int unreadMessageCount) {
  Owner().SetActive(true);
  // A count of 1 turns on both the warning and the animator flag; with 0 both go off, but the
  // widget still shows, with the text "0".
  UnreadMessageWarning->SetActive(unreadMessageCount > 0);
  WidgetAnimator->SetBool(kHasUncollectedRewards, unreadMessageCount > 0);
  CountText->SetText(std::to_string(unreadMessageCount));
}

void CrmInboxWidgetView::Hide() { Owner().SetActive(false); }

void CrmInboxWidgetView::SetButtonInteractable(bool isInteractable) {
  OpenButton->Interactable = isInteractable;
  WidgetAnimator->SetBool(kIsDisabled, !isInteractable);
}

}  // namespace qs::inbox
