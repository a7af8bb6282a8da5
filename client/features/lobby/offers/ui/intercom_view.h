#pragma once

#include <string_view>

#include "client/gui/views/sub_view.h"
#include "engine/assets/asset_field.h"
#include "engine/assets/data_asset.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::lobby {

// One look of the support-chat button.
class IntercomButtonView final : public Component {
 public:
  Event<> Clicked;

  Ref<Button> ShowConversationsButton{"_showConversationsButton"};
  Ref<GameObject> UnreadMessagesPanel{"_unreadMessagesPanel"};
  Ref<Text> UnreadMessagesCount{"_unreadMessagesCount"};

  void Initialize();
  void SetUnreadMessagesCount(int count);
};

// A set of button templates, one for each kind of loyalty level.
class IntercomButtonProvider final : public DataAsset {
 public:
  TemplateRef<IntercomButtonView> DefaultTemplate{"_defaultIntercomButtonTemplate"};  // without the top bar's redesign
  TemplateRef<IntercomButtonView> MessageTemplate{"_messageIntercomButtonTemplate"};
  TemplateRef<IntercomButtonView> VipTemplate{"_vipIntercomButtonTemplate"};
  TemplateRef<IntercomButtonView> EliteTemplate{"_eliteIntercomButtonTemplate"};
  TemplateRef<IntercomButtonView> DeluxeTemplate{"_deluxeIntercomButtonTemplate"};

  IntercomButtonView& CreateIntercomButtonView(GameObject& parent, std::string_view levelName,
                                               bool isRedesignEnabled) const;
};

// Moves the button to the place that suits the top bar's design.
class IntercomViewRepositioner final : public Component {
 public:
  Ref<RectTransform> Moved{"_rectTransform"};
  Setting<Vector2> OriginalPosition{"_originalPosition"};
  Setting<Vector2> RedesignedPosition{"_redesignedPosition"};
  Setting<Vector2> OriginalAnchor{"_originalAnchor"};
  Setting<Vector2> RedesignedAnchor{"_redesignedAnchor"};

  void SetPosition(bool isRedesignEnabled);
};

// Holds the button that opens the support chat.
class IntercomView final : public views::SubView {
 public:
  Event<> Clicked;

  Ref<GameObject> MainPanel{"_mainPanel"};
  Asset<IntercomButtonProvider> ButtonProvider{"_buttonProvider"};
  Asset<IntercomButtonProvider> NewAssetsButtonProvider{"_newAssetsButtonProvider"};
  Ref<IntercomViewRepositioner> Repositioner{"_intercomViewRepositioner", Presence::Optional};

  // Replaces the current button. The new one shows the same unread count.
  void CreateIntercomButton(std::string_view levelName, bool isRedesignEnabled, bool isNewVipAssetsEnabled);
  void SetUnreadMessagesCount(int count);
  void SetVisibility(bool isVisible);

 private:
  Handle<IntercomButtonView> _intercomButton;
  int _unreadMessagesCount = 0;
};

}  // namespace qs::lobby
