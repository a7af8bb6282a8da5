/*
 * Creates the support-chat button in the look that suits the player's level and the top bar, and
 * replaces it when these change. Clicks pass from the inner button through IntercomButtonView to
 * IntercomView, so listeners outside stay subscribed to one object while the buttons come and go.
 * The unread count is kept in IntercomView for the same reason.
 */
#include "client/features/lobby/offers/ui/intercom_view.h"

#include "client/features/lobby/offers/player_level_name_decipher.h"
#include "engine/scene/game_object.h"

namespace qs::lobby {

void IntercomButtonView::Initialize() {
  ShowConversationsButton->Clicked += {this, [this] { Clicked(); }};
}

void IntercomButtonView::SetUnreadMessagesCount(int count) {
  UnreadMessagesPanel->SetActive(count > 0);
  UnreadMessagesCount->SetText(std::to_string(count));
}

IntercomButtonView& IntercomButtonProvider::CreateIntercomButtonView(GameObject& parent, std::string_view levelName,
                                                                     bool isRedesignEnabled) const {
  if (!isRedesignEnabled) return DefaultTemplate.Create(&parent);
  // The order decides for a name that passes more than one test: Deluxe wins over Elite, and Elite
  // over Vip. A name that passes none gets the message template.
  if (PlayerLevelNameDecipher::IsDeluxe(levelName)) return DeluxeTemplate.Create(&parent);
  if (PlayerLevelNameDecipher::IsElite(levelName)) return EliteTemplate.Create(&parent);
  if (PlayerLevelNameDecipher::IsVip(levelName)) return VipTemplate.Create(&parent);
  return MessageTemplate.Create(&parent);
}

void IntercomViewRepositioner::SetPosition(bool isRedesignEnabled) {
  const Vector2 anchor = isRedesignEnabled ? *RedesignedAnchor : *OriginalAnchor;
  Moved->SetAnchors(anchor, anchor);
  Moved->SetAnchoredPosition(isRedesignEnabled ? *RedesignedPosition : *OriginalPosition);
}

void IntercomView::CreateIntercomButton(std::string_view levelName, bool isRedesignEnabled,
                                        bool isNewVipAssetsEnabled) {
  // Destroys the whole game object, not just the component on it.
  if (_intercomButton) Destroy(_intercomButton->Owner());
  const IntercomButtonProvider& provider = isNewVipAssetsEnabled ? *NewAssetsButtonProvider : *ButtonProvider;
  _intercomButton = &provider.CreateIntercomButtonView(*MainPanel, levelName, isRedesignEnabled);
  _intercomButton->Initialize();
  _intercomButton->Clicked += {this, [this] { Clicked(); }};
  _intercomButton->SetUnreadMessagesCount(_unreadMessagesCount);
  if (Repositioner) Repositioner->SetPosition(isRedesignEnabled);
}

void IntercomView::SetUnreadMessagesCount(int count) {
  // Stored even without a button, so that a count which arrives first shows up on the button
  // created later.
  _unreadMessagesCount = count;
  if (_intercomButton) _intercomButton->SetUnreadMessagesCount(count);
}

void IntercomView::SetVisibility(bool isVisible) { MainPanel->SetActive(isVisible); }

}  // namespace qs::lobby
