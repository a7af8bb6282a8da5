/*
 * Turns the summoned fragments into cards, flies a crystal into each card that has art for its
 * rarity, opens the cards and then stops the reels in order. SetFragments only stores the data;
 * the cards are made when Play or a skip needs them. A card and its crystal share one index in
 * _cards and _crystals.
 */
#include "client/features/charms/reveal/ui/reveal_summon_fragments_controller.h"

#include <utility>

#include "client/features/charms/models/charm_data.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::charms {

void RevealSummonFragmentsController::SetFragments(FragmentList fragments, const RevealArt& art) {
  _fragments = std::move(fragments);
  _art.emplace(art);
}

Task<> RevealSummonFragmentsController::Play(CancellationToken token) {
  CreateCards();
  co_await EndOfFrame(token);  // then the cards are at their places
  CreateCrystals();
  const auto fly = [this, token](std::size_t card) { return FlyIntoCard(card, token); };
  co_await RunStaggered(_cards.size(), FlyingAnimationStartInterval, fly, token);
  const auto reveal = [this, token](std::size_t card) { return _cards[card]->Reveal(token); };
  co_await RunStaggered(_cards.size(), RevealAnimationInterval, reveal, token);
  for (const auto& each : _cards) {
    // The two pauses add up around a new charm. With the default settings and three cards of which
    // the second is new, the reveals are 0.2 s apart at first and then 0.2 + 0.3 = 0.5 s.
    if (each != _cards.front()) co_await Pause(LockFragmentAnimationInterval, token);
    co_await RevealCharm(*each, token);
    if (each->PresentsNewCharm() && each != _cards.back()) co_await Pause(PostNewCharmViewDelay, token);
  }
}

void RevealSummonFragmentsController::CreateCards() {
  for (const auto& each : _fragments) {
    // An entry without charm data gets no card, so card indexes can differ from fragment indexes:
    // if the second of three entries is empty, the third becomes card 1.
    if (!each->CharmData) continue;
    _cards.push_back(&CardTemplate.Create(CardParent.Get()));
    _cards.back()->Initialize(each, *_art, FindCrystal(each->CharmData->Rarity()));
  }
}

void RevealSummonFragmentsController::CreateCrystals() {
  for (const auto& each : _cards) {
    const FlyingFragment* original = FindCrystal(each->Charm().Rarity());
    FlyingFragment* crystal = original ? &Instantiate(*original, CrystalParent.Get()) : nullptr;
    if (crystal) crystal->Initialize(each->Rect().Position(), static_cast<int>(_crystals.size()));
    // A null is stored too, or the crystals after it would belong to the wrong cards.
    _crystals.push_back(crystal);
  }
}

const FlyingFragment* RevealSummonFragmentsController::FindCrystal(const std::string& rarity) const {
  for (const auto& each : CrystalTemplates) {
    if (*each->Rarity == rarity) return &each->Template.Original();
  }
  return nullptr;
}

Task<> RevealSummonFragmentsController::FlyIntoCard(std::size_t card, CancellationToken token) {
  if (_crystals[card]) co_await _crystals[card]->StartFlyingAnimation(token);
  // Reached without a crystal as well, so a rarity that lacks art still shows its shard.
  _cards[card]->ShowShard();
}

Task<> RevealSummonFragmentsController::RevealCharm(SummonFragment& card, CancellationToken token) {
  co_await card.StartLockAnimation(_art->FaceOf(card.Charm()), token);
  co_await card.RevealName(token);
  if (!card.PresentsNewCharm()) co_return;
  NewCharmShown(card.Fragment()->CharmData);
  co_await NewCharmPanel->Show(card.Charm(), _art->Characters.at(card.Charm().Id()), token);
}

void RevealSummonFragmentsController::ShowEnd() {
  // Before Play there are no cards to show the end on. Once they exist, creating them again would
  // double the row.
  if (_cards.empty()) CreateCards();
  for (const auto& each : _cards) each->SkipAnimations(_art->FaceOf(each->Charm()));
  for (const auto& each : _crystals) {
    if (each) each->Hide();
  }
  NewCharmPanel->Hide();
}

Task<> RevealSummonFragmentsController::HideFragments() {
  if (_cards.empty()) co_return;
  std::vector<Task<>> hidden;
  for (const auto& each : _cards) hidden.push_back(each->Hide(DestroyToken()));
  co_await hidden.front();
  for (const auto& each : _cards) each->Owner().SetActive(false);
}

}  // namespace qs::charms
