#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/payments/forward.h"
#include "base/event.h"
#include "engine/motion/animator.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::snowy_adventure {

// The base of the event's popups. A popup reports what the player has chosen when its closing animation has ended, and
// is then inactive. Only his first choice counts.
class EventPopup : public Component {
 public:
  Ref<Animator> PopupAnimator{"_animator", Presence::Optional};
  Setting<float> AnimationDuration;

  void Show() { Owner().SetActive(true); }

 protected:
  explicit EventPopup(float animationDuration = 0.5f, std::string_view durationName = "_animationDuration")
      : AnimationDuration(durationName, animationDuration) {}

  // The event is one of the popup's own. It is raised when the animation has ended.
  void HideOnClick(Button& button, AnimatorHash trigger, const Event<>& hidden);
  // Without an animation, but after the same time.
  void CloseThen(Action closed);

 private:
  bool _isClosing = false;
};

// Explains the event at the first visit, page by page.
class WelcomeView final : public Component {
 public:
  Event<> Hidden;

  RefList<GameObject> Pages{"_pageObjects"};
  RefList<Animator> PageAnimators{"_animatorPages"};
  RefList<Button> NextButtons{"_nextButtons"};
  Ref<Button> GotItButton{"_gotItButton"};
  Setting<float> AnimationDuration{"_animationDuration", 0.3f};

 private:
  void OnCreated() override;
  void LeavePage(Action left);
  void ShowNextPage();

  std::size_t _page = 0;
  bool _isLeaving = false;
};

class InfoView final : public EventPopup {
 public:
  Event<> Hidden;

  Ref<Button> CloseButton{"_closeButton"};

  InfoView() : EventPopup(0.5f, "_hideAnimationDuration") {}

 private:
  void OnCreated() override;
};

// The player has no candy left.
class WarningView final : public EventPopup {
 public:
  Event<> Spin;  // he wants to win some in slot games
  Event<> Shop;

  Ref<Button> SpinButton{"_spinButton"};
  Ref<Button> ShopButton{"_shopButton"};

  WarningView() : EventPopup(0.3f) {}

 private:
  void OnCreated() override;
};

struct UiBuyButton {
  Ref<Button> BuyButton{"Button"};
  Ref<Text> Price{"Price"};
  Ref<Text> BuyCandyCount{"BuyCandyCount"};
};

class CandyShopView final : public EventPopup {
 public:
  using Products = std::vector<std::shared_ptr<api::payments::IProduct>>;

  Event<> CloseShop;                    // also after a purchase button, before the next event
  Event<std::string> BuyButtonPressed;  // carries the product id

  RecordList<UiBuyButton> BuyButtons{"_buyButtons"};
  Ref<Button> CloseButton{"_closeButton"};

  // One button for each product. Buttons without a product disappear.
  void SetProducts(const Products& products);

 private:
  void OnCreated() override;
};

// Asks the player to start the whole event again.
class ResetPopupView : public EventPopup {
 public:
  Event<> ResetButtonPressed;

  Ref<Button> ResetButton{"_resetButton"};

 private:
  void OnCreated() override;
};

// Asks him to start a failed stage again.
class ResetScenePopupView final : public ResetPopupView {};

// Tells that the event has ended.
class DefaultView final : public EventPopup {
 public:
  Event<> Hidden;

  Ref<Button> CloseButton{"_buttonClose"};

 private:
  void OnCreated() override;
};

// The reward of a milestone. It closes by itself.
class RewardPopupView final : public EventPopup {
 public:
  Event<> Hidden;

  Ref<Text> RewardText{"_rewardText"};

  void Show(std::int64_t quantity);
};

// The reward of the wheel, which completes the stage.
class WheelRewardPopupView final : public EventPopup {
 public:
  Event<> Hidden;

  Ref<Text> RewardText{"_rewardText"};
  Ref<Button> CloseButton{"_closeButton"};

  WheelRewardPopupView() : EventPopup(0.3f) {}
  void Show(std::int64_t quantity);

 private:
  void OnCreated() override;
};

class RewardPopupManager final : public Component {
 public:
  Event<> MilestoneRewardClosed;
  Event<> WheelRewardClosed;

  TemplateRef<RewardPopupView> RewardPopup{"_rewardPopup"};
  TemplateRef<WheelRewardPopupView> WheelRewardPopup{"_wheelRewardPopup"};

  void Show(std::int64_t quantity, bool isWheel);
  bool IsOpen() const { return static_cast<bool>(_popup); }

 private:
  template <class Popup>
  void Open(const TemplateRef<Popup>& original, std::int64_t quantity, const Event<>& closed);

  Handle<GameObject> _popup;
};

// Celebrates candies that the player has got. It closes by itself.
class CelebrateCandyPopupView final : public EventPopup {
 public:
  Event<> Hidden;

  Ref<Text> QuantityText{"_quantityText"};

  void Show(std::int64_t quantity, bool isDailyBonus);
};

class CelebratePopupManager final : public Component {
 public:
  Event<bool> CelebrateCandyPopupClosed;  // whether it was the daily bonus

  TemplateRef<CelebrateCandyPopupView> CandyPopup{"_celebratePopupCandy"};

  void Show(std::int64_t quantity, bool isDailyBonus);
  bool IsOpen() const { return static_cast<bool>(_popup); }

 private:
  Handle<GameObject> _popup;
};

}  // namespace qs::snowy_adventure
