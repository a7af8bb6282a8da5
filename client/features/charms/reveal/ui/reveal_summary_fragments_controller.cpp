/*
 * Builds one inactive card for each summary entry, then plays them in three passes: the cards
 * appear staggered, show their added fragments staggered, and run their progress animations one by
 * one. SetFragments has to come first, because the passes find the cards by their index in _cards.
 */
#include "client/features/charms/reveal/ui/reveal_summary_fragments_controller.h"

#include "engine/scene/game_object.h"

namespace qs::charms {

void RevealSummaryFragmentsController::SetFragments(const SummaryFragmentList& fragments, const RevealArt& art) {
  for (const auto& each : fragments) {
    SummaryFragment& card = CardTemplate.Create(CardParent.Get());
    card.Initialize(each, art);
    card.Owner().SetActive(false);
    _cards.push_back(&card);
  }
}

Task<> RevealSummaryFragmentsController::Play(CancellationToken token) {
  ShowCards();
  const auto show = [this, token](std::size_t card) { return _cards[card]->Show(token); };
  co_await RunStaggered(_cards.size(), ShowInterval, show, token);
  const auto add = [this, token](std::size_t card) { return _cards[card]->ShowAddedFragmentsAnimation(token); };
  co_await RunStaggered(_cards.size(), ShowAddedFragmentsInterval, add, token);
  // Awaited in turn, so a bar starts only when the card before it has finished.
  for (const auto& each : _cards) co_await each->StartProgressAnimation(token);
}

void RevealSummaryFragmentsController::ShowEnd() {
  // A skip can come before Play has made the cards active.
  ShowCards();
  for (const auto& each : _cards) each->SkipAnimations();
}

void RevealSummaryFragmentsController::ShowCards() {
  for (const auto& each : _cards) each->Owner().SetActive(true);
}

}  // namespace qs::charms
