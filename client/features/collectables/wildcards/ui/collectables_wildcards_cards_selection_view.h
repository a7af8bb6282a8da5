/*
 * Lets the player pick one of several unopened wildcards, each shown as a card, and passes the
 * choice on as a box id. SetupView takes the wildcards to offer, the view keeps a handle to each
 * card and the index of the selected one, and a card reports its wildcard through BoxId. Selection
 * reaches a card as an animator flag, while the move to the centre and the opening are tasks that
 * can be awaited one after the other.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/collectables/forward.h"
#include "base/task.h"
#include "client/features/collectables/wildcards/ui/conditional_scroll_view_content_alignment.h"
#include "client/gui/effects/components/text_lerp_utility.h"
#include "client/gui/effects/twinkle_animation.h"
#include "client/gui/views/closable_view.h"
#include "engine/motion/animator.h"
#include "engine/motion/easing.h"

namespace qs::collectables {

class WildcardsCard final : public Component {
 public:
  // These strings have to match the animator's names letter for letter; isSelected starts with a
  // small letter, unlike the others.
  static constexpr AnimatorHash OpeningSequenceStarted = "OpeningSequenceStarted";
  static constexpr AnimatorHash OpeningSequenceFinished = "OpeningSequenceFinished";
  static constexpr AnimatorHash CardCenteringFinished = "CardCenteringFinished";
  static constexpr AnimatorHash IsSelected = "isSelected";

  Ref<Animator> CardAnimator{"_cardAnimator"};
  Ref<Button> CardButton{"_cardButton"};
  Ref<effects::TextLerpUtility> CardTextLerp{"_cardTextLerp"};  // shows the points
  Ref<effects::TwinkleAnimation> TopShineTwinkle{"_topShineTwinkle"};
  Setting<float> IndexBasedTwinkleWaveOffset{"_indexBasedTwinkleWaveOffset"};

  void Setup(const api::collectables::IUnopenedWildcard& wildcard, int cardIndex);
  std::int64_t BoxId() const { return _boxId; }
  // A bool parameter keeps its value in the animator, so unlike a trigger it needs no reset when
  // the choice changes.
  void SetCardSelected(bool isSelected) { CardAnimator->SetBool(IsSelected, isSelected); }
  // The chosen card opens, and the others leave.
  void Open();

 private:
  std::int64_t _boxId = 0;
};

class CollectablesWildcardsCardsSelectionView final : public views::BaseClosableView {
 public:
  Event<std::int64_t> WildcardSelected;  // carries the box id
  Event<bool> CloseButtonVisibilityChanged;

  Ref<RectTransform> CardLayoutContainer{"_cardLayoutContainer"};
  Ref<ScrollView> CardsScrollRect{"_cardsScrollRect"};
  Setting<float> LerpDuration{"_lerpDuration", 1};  // of the move to the centre, in seconds
  TemplateRef<WildcardsCard> CardTemplate{"_cardTemplate"};
  Ref<GameObject> CardsParent{"_cardsParent"};
  Setting<Easing> CenterEase{"_centerEase", Easing::InOutQuad};
  Ref<ConditionalScrollViewContentAlignment> ScrollAlignment{"_scrollAlignment"};
  Ref<Button> ConfirmButton{"_confirmButton"};
  Ref<Button> DeselectButton{"_deselectButton"};
  Ref<Animator> ViewAnimator{"_viewAnimator"};
  Ref<GameObject> LoadingScreen{"_loadingScreen"};

  void Initialize() override;
  void SetupView(const std::vector<std::shared_ptr<api::collectables::IUnopenedWildcard>>& wildcards);
  void ToggleLoadingScreen(bool isShown) { LoadingScreen->SetActive(isShown); }

 private:
  void SelectCard(std::size_t index);
  void DeselectCard();
  void SetSelectionShown(bool isShown);
  void ConfirmCard();
  Task<> OpenCard();
  // Takes the card by reference, so the card has to outlive the task.
  Task<> MoveToCenter(const RectTransform& card);

  std::vector<Handle<WildcardsCard>> _cards;
  // An index into _cards. The start value 0 is also the index of the first card, so it cannot tell
  // by itself that nothing is selected.
  std::size_t _selected = 0;
  bool _isConfirmed = false;
};

}  // namespace qs::collectables
