#pragma once

#include <vector>

#include "client/features/charms/reveal/ui/reveal_sequence.h"
#include "client/features/charms/reveal/ui/summary_fragment.h"

namespace qs::charms {

// Shows how the new fragments have advanced each charm, one after the other.
class RevealSummaryFragmentsController final : public RevealSequence {
 public:
  TemplateRef<SummaryFragment> CardTemplate{"_summaryFragmentTemplate"};
  Ref<GameObject> CardParent{"_fragmentsParent"};
  // In seconds, between two cards.
  Setting<float> ShowInterval{"_showInterval", 0.1f};
  Setting<float> ShowAddedFragmentsInterval{"_showAddedFragmentsInterval", 0.1f};

  // Creates the cards. Call it once, before the start.
  void SetFragments(const SummaryFragmentList& fragments, const RevealArt& art);

 private:
  Task<> Play(CancellationToken token) override;
  void ShowEnd() override;
  void ShowCards();

  std::vector<Handle<SummaryFragment>> _cards;
};

}  // namespace qs::charms
