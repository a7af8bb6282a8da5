/*
 * Turns taps on face-down cards into opened boxes and shows what was in them. Taps are counted,
 * and one coroutine at a time works them off by opening a box, collecting its content in _revealed
 * and passing the card to the view. Asking for all boxes switches that coroutine to opening whole
 * tiers, after which the summary follows. Leaving hands the cards that can rise to the upgrade
 * model.
 */
#include "client/features/collectables/reveal/ui/collectables_cards_reveal_presenter.h"

#include <algorithm>
#include <utility>

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/album_extensions.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_card_reveal_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"

namespace qs::collectables {

void CollectablesCardsRevealPresenter::Initialize() {
  View().CardClicked += {this, &CollectablesCardsRevealPresenter::OnCardClicked};
  View().CardRevealed += {this, &CollectablesCardsRevealPresenter::OnCardRevealed};
  View().RevealAllClicked += {this, &CollectablesCardsRevealPresenter::OnRevealAllClicked};
  View().NewCardSetStarted += {this, &CollectablesCardsRevealPresenter::OnNewCardSetStarted};
  View().ContinueClicked += {this, &CollectablesCardsRevealPresenter::ShowSummary};
  View().ClaimClicked += {this, &CollectablesCardsRevealPresenter::Leave};

  // There may be no album. The balance and the number of boxes are then 0.
  _album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  _initialBoxes = CountBoxesLeft();
  View().SetupRevealView(_album ? _album->DuplicatesBalance() : 0, _initialBoxes,
                         !AlbumExtensions::IsCurrentSetAndJackpotSetComplete(_album, _collectables.CurrentSetId()));
  View().UpdateOpenedCardsCount(0);
  View().FillCardsList(_initialBoxes);
}

// By tier, without the empty ones.
std::vector<std::shared_ptr<BoxTierCount>> CollectablesCardsRevealPresenter::BoxesLeft() const {
  // The empty tiers are erased from a local copy, so the album's own list stays as it is.
  if (!_album) return {};
  auto boxes = _album->UnopenedBoxes();
  std::erase_if(boxes, [](const auto& tier) { return tier->Count() < 1; });
  return boxes;
}

int CollectablesCardsRevealPresenter::CountBoxesLeft() const {
  int count = 0;
  for (const auto& tier : BoxesLeft()) count += tier->Count();
  return count;
}

void CollectablesCardsRevealPresenter::OnCardClicked() {
  // _waitingTaps falls again as boxes are opened, while _tappedCards only grows. With three boxes,
  // the third tap hides the button for all, even if the first box is still being opened.
  ++_waitingTaps;
  if (++_tappedCards >= _initialBoxes) View().HideRevealAllButton();
  OpenBoxes();
}

void CollectablesCardsRevealPresenter::OnCardRevealed(bool areAllRevealed) {
  // Once all boxes are asked for, the summary takes over, and single cards no longer move the
  // counter or the next step.
  if (_opensAll) return;
  View().UpdateOpenedCardsCount(static_cast<int>(_revealed.CollectedItems().size()));
  if (areAllRevealed) View().ShowNextStep(/*hasMoreCards=*/CountBoxesLeft() > 0);
}

void CollectablesCardsRevealPresenter::OnRevealAllClicked() {
  if (_collectables.Availability().Value()->IsAvailable()) {
    _analytics.LogRevealAllCardsButtonClicked(_collectables.Data().Season().Id(), CountBoxesLeft());
  } else {
    _analytics.LogRevealAllCardsButtonClickedNoSeason(CountBoxesLeft());
  }
  // Set before OpenBoxes, so that a coroutine already at work sees it and goes on to the rest of
  // the boxes. The count is logged first, while the boxes are still unopened.
  _opensAll = true;
  OpenBoxes();
}

void CollectablesCardsRevealPresenter::OpenBoxes() {
  // exchange returns the old value, so a new coroutine starts only if none is running. Taps made
  // meanwhile are picked up by the loop that is.
  if (!std::exchange(_isOpening, true)) Spawn(OpenBoxesInTurn());
}

// After a failure, only a restart helps.
Task<> CollectablesCardsRevealPresenter::OpenBoxesInTurn() {
  const CancellationToken closed = Token();
  try {
    co_await OpenTappedBoxes(closed);
    if (_opensAll) co_await OpenAllBoxes(closed);
    // Not reached after a failure. The flag then stays set, and further taps open nothing.
    _isOpening = false;
  } catch (...) {
    const auto failure = std::current_exception();
    // A refusal because the season is over closes the view without an error message. Other
    // failures are reported together with the restart action.
    if (IsRefusedAfterSeason(failure)) co_return CloseView();
    _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
  }
}

// If the player asks for all boxes meanwhile, the card on its way is left out.
Task<> CollectablesCardsRevealPresenter::OpenTappedBoxes(CancellationToken closed) {
  while (_waitingTaps > 0 && !_opensAll) {
    --_waitingTaps;
    // Read anew for each tap, because opening a box changes what is left. The lowest tier id goes
    // first.
    const auto boxes = BoxesLeft();
    if (boxes.empty()) throw InvalidOperationException("unopenBoxesTier is null");
    const auto tier = *std::ranges::min_element(boxes, {}, [](const auto& each) { return each->Id; });
    const auto opened = co_await _cards.OpenBox(tier->Id);
    closed.ThrowIfCancelled();
    // Checked again after the request, since the player may have asked for all boxes while it was
    // under way.
    if (_opensAll) co_return;
    const auto& updates = opened.ItemStateUpdates;
    // A box without updates still reaches the view, as a null card.
    View().RevealCard(updates.empty() ? nullptr
                                      : _revealed.CollectItem(*updates[0], _collectables.CurrentSetId(), *_album));
  }
}

// Opens a whole tier with each request, so tiers of 2 and 3 boxes take two. The loop ends only
// when the album's counts have dropped to zero, so it relies on OpenBoxes bringing them up to
// date.
Task<> CollectablesCardsRevealPresenter::OpenAllBoxes(CancellationToken closed) {
  for (auto boxes = BoxesLeft(); !boxes.empty(); boxes = BoxesLeft()) {
    const auto opened = co_await _cards.OpenBoxes(boxes[0]->Id, boxes[0]->Count());
    closed.ThrowIfCancelled();
    _revealed.CollectItems(opened.ItemStateUpdates, _collectables.CurrentSetId(), *_album);
  }
  ShowSummary();
}

// Without a possible trade there is no summary, and the view closes by way of Leave.
void CollectablesCardsRevealPresenter::ShowSummary() {
  if (!AlbumExtensions::IsTradePossibleForAlbum(_album, _collectables.CurrentSetId())) return Leave();
  std::vector<CollectablesCardsRevealView::Card> cards;
  for (const auto& card : _revealed.CollectedItems()) {
    if (card->CollectablesCardType != CollectablesCardType::TradePoints) cards.push_back(card);
  }
  // Trade points are left out of the cards, so a shorter list means there were some: 4 cards out
  // of 5 items show the balance. This has to be worked out before the list is moved away.
  const bool hasTradePoints = cards.size() < _revealed.CollectedItems().size();
  View().ShowSummaryView(hasTradePoints ? _album->DuplicatesBalance() : 0, std::move(cards));
}

// The home raises the cards that have reached their next level.
void CollectablesCardsRevealPresenter::Leave() {
  // The check runs before its result is read, and the upgrade model gets the items before the view
  // closes. An empty result is not passed on.
  _upgradeCheck->TryExecuteAction();
  const auto& items = _upgradeCheck->UpgradableItems();
  if (!items.empty()) _upgrades.SetItemsWithUpgradableItemLevel(items);
  CloseView();
}

}  // namespace qs::collectables
