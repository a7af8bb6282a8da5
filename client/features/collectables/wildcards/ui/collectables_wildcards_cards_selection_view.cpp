/*
 * Lets the player pick one wildcard and plays its opening before reporting it. Clicks switch
 * between nothing selected and one card selected until _isConfirmed is set, and from then on
 * _selected stays fixed while OpenCard runs. OpenCard centres the chosen card, opens the cards,
 * waits for the animation and raises WildcardSelected with the box number.
 */
#include "client/features/collectables/wildcards/ui/collectables_wildcards_cards_selection_view.h"

#include <utility>

#include "api/collectables/records.h"
#include "engine/motion/rect_tweens.h"

namespace qs::collectables {
namespace {

// OpenCard waits for OpeningSequenceFinished. This rule raises it in reply to
// CardCenteringFinished, which Open sets.
const bool kCardOpensWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Bool(WildcardsCard::CardCenteringFinished, true),
                      WildcardsCard::OpeningSequenceFinished, 1);
  return true;
}();

}  // namespace

void WildcardsCard::Setup(const api::collectables::IUnopenedWildcard& wildcard, int cardIndex) {
  _boxId = wildcard.BoxId;
  CardTextLerp->Setup(wildcard.ShardAmount, 0);
  // The first card gets no offset and each further one the same amount more, so the cards don't
  // twinkle in step.
  TopShineTwinkle->SetWaveOffset(IndexBasedTwinkleWaveOffset * static_cast<float>(cardIndex));
}

void WildcardsCard::Open() {
  CardAnimator->SetBool(OpeningSequenceStarted, true);
  CardAnimator->SetBool(CardCenteringFinished, true);
}

void CollectablesWildcardsCardsSelectionView::Initialize() {
  BaseClosableView::Initialize();
  ConfirmButton->Owner().SetActive(false);
  ConfirmButton->Clicked += {this, &CollectablesWildcardsCardsSelectionView::ConfirmCard};
  DeselectButton->Clicked += {this, &CollectablesWildcardsCardsSelectionView::DeselectCard};
}

void CollectablesWildcardsCardsSelectionView::SetupView(
    const std::vector<std::shared_ptr<api::collectables::IUnopenedWildcard>>& wildcards) {
  for (const auto& wildcard : wildcards) {
    // Taken from the cards made so far, so it matches the card's place in _cards. A second call
    // would add to the cards and not replace them.
    const std::size_t index = _cards.size();
    auto& card = CardTemplate.Create(CardsParent.Get());
    card.Setup(*wildcard, static_cast<int>(index));
    card.CardButton->Clicked += {this, [this, index] { SelectCard(index); }};
    _cards.push_back(&card);
  }
}

void CollectablesWildcardsCardsSelectionView::SelectCard(std::size_t index) {
  if (_isConfirmed) return;
  _selected = index;
  for (std::size_t i = 0; i < _cards.size(); ++i) _cards[i]->SetCardSelected(i == index);
  SetSelectionShown(true);
}

void CollectablesWildcardsCardsSelectionView::DeselectCard() {
  if (_isConfirmed) return;
  for (const auto& card : _cards) card->SetCardSelected(false);
  SetSelectionShown(false);
}

void CollectablesWildcardsCardsSelectionView::SetSelectionShown(bool isShown) {
  CloseButton->Owner().SetActive(!isShown);
  ConfirmButton->Owner().SetActive(isShown);
  CloseButtonVisibilityChanged(!isShown);
}

void CollectablesWildcardsCardsSelectionView::ConfirmCard() {
  if (!std::exchange(_isConfirmed, true)) Spawn(OpenCard());
}

Task<> CollectablesWildcardsCardsSelectionView::OpenCard() {
  const CancellationToken destroyed = DestroyToken();
  // Scrolling by hand would work against the movement that centres the card.
  CardsScrollRect->SetEnabled(false);
  ViewAnimator->SetBool(WildcardsCard::OpeningSequenceStarted, true);
  const auto& card = *_cards[_selected];
  co_await MoveToCenter(card.Rect());
  // Must follow the centring, because Open tells the animator that it is finished.
  for (const auto& each : _cards) each->Open();
  co_await card.CardAnimator->WaitForEventAsync(WildcardsCard::OpeningSequenceFinished, destroyed);
  WildcardSelected(card.BoxId());
}

Task<> CollectablesWildcardsCardsSelectionView::MoveToCenter(const RectTransform& card) {
  const bool isWide = ScrollAlignment->IsInScrollMode();
  // In scroll mode the container can be wider than the visible part, so the viewport's width
  // counts. With a width of 1000 and a card at 700, the container moves to 500 - 700 = -200, which
  // brings the card to the middle.
  const float width = isWide ? CardsScrollRect->View().Size().X : CardLayoutContainer->Size().X;
  return TweenAnchoredPosition(*CardLayoutContainer, {width / 2 - card.AnchoredPosition().X, 0}, LerpDuration)
      .SetEase(CenterEase)
      .ToTask(DestroyToken());
}

}  // namespace qs::collectables
