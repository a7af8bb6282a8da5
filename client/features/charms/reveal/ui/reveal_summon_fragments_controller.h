#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/features/charms/reveal/ui/new_charm_panel_controller.h"
#include "client/features/charms/reveal/ui/reveal_sequence.h"
#include "client/features/charms/reveal/ui/summon_fragment.h"

namespace qs::charms {

struct FlyingFragmentTemplate {
  Setting<std::string> Rarity{"Rarity"};
  TemplateRef<FlyingFragment> Template{"Template"};
};

// Shows what was summoned. Crystals fly into the cards, the cards open, and then one reel after the other stops at its
// charm. A new charm is presented before the next reel stops.
class RevealSummonFragmentsController final : public RevealSequence {
 public:
  Event<const std::shared_ptr<CharmData>&> NewCharmShown;

  RecordList<FlyingFragmentTemplate> CrystalTemplates{"_flyingFragmentTemplates"};
  TemplateRef<SummonFragment> CardTemplate{"_summonFragmentTemplate"};
  Ref<GameObject> CrystalParent{"_flyingFragmentParent"};
  Ref<GameObject> CardParent{"_summonFragmentParent"};
  Ref<NewCharmPanelController> NewCharmPanel{"_newCharmPanelController"};
  // In seconds: between two crystals, two cards and two reels, and after a new charm.
  Setting<float> FlyingAnimationStartInterval{"_flyingAnimationStartInterval", 0.15f};
  Setting<float> RevealAnimationInterval{"_revealAnimationInterval", 0.15f};
  Setting<float> LockFragmentAnimationInterval{"_lockFragmentAnimationInterval", 0.2f};
  Setting<float> PostNewCharmViewDelay{"_postNewCharmViewDelay", 0.3f};

  // Call it before the start.
  void SetFragments(FragmentList fragments, const RevealArt& art);
  // Ends when the cards are gone; at once if there are none.
  Task<> HideFragments();

 private:
  void OnCreated() override { NewCharmPanel->Owner().SetActive(false); }
  Task<> Play(CancellationToken token) override;
  void ShowEnd() override;

  void CreateCards();
  void CreateCrystals();
  const FlyingFragment* FindCrystal(const std::string& rarity) const;
  Task<> FlyIntoCard(std::size_t card, CancellationToken token);
  Task<> RevealCharm(SummonFragment& card, CancellationToken token);

  FragmentList _fragments;
  std::optional<RevealArt> _art;
  std::vector<Handle<SummonFragment>> _cards;
  std::vector<Handle<FlyingFragment>> _crystals;  // one for each card; null without art
};

}  // namespace qs::charms
