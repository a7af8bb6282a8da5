#pragma once

#include <optional>

#include "base/event.h"
#include "client/features/collectables/cards/collectables_item_level_view.h"
#include "client/gui/views/transition_animation_utility.h"
#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/graphics/particle_system.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::collectables {

class Item;

// How far the player is with a card.
struct CollectablesItemStatus {
  int Level = 0;
  int RequiredPoints = 0;
  int CollectedPoints = 0;
  api::collectables::ItemState State{};

  static CollectablesItemStatus Of(const Item& item);
};

// A card on the album's page. It keeps showing what the player saw last until it is synchronised or refreshed.
class CollectablesHomeAlbumSetItemView final : public Component {
 public:
  static constexpr AnimatorHash SetIndex = "SetValue";
  static constexpr AnimatorHash LevelUp = "Play";
  static constexpr const char* LevelUpFinished = "PlayFinished";

  Event<std::shared_ptr<Item>> OnItemSelected;

  Ref<CollectablesItemLevelView> ItemLevelView{"_itemLevelView"};
  Ref<Animator> CardAnimator{"_animator"};
  Ref<ParticleSystem> LevelUpParticles{"_particleSystem"};
  Ref<widgets::IncrementalCurrencyComponent> Points{"_pointsText"};
  Ref<Button> DetailButton{"_detailButton"};
  Ref<GameObject> InProgressPanel{"_inProgressPanel"};
  Ref<GameObject> CollectedItemPanel{"_collectedItemPanel"};
  Ref<GameObject> CompletedParticles{"_particlesCompleted"};
  Setting<float> SynchroniseViewDelay{"_synchroniseViewDelayTime"};  // in seconds, after each card

  // Call it once, then RefreshView.
  void SetupView(std::shared_ptr<Item> item, CollectablesAlbumSetType setType, int replay);
  bool IsOf(const std::shared_ptr<Item>& item, int replay) const { return _item == item && _replay == replay; }
  bool CanSynchroniseView() const { return _canSynchroniseView; }
  // Counts the points up and plays the new levels.
  void StartSynchronisingView() { _synchronisation = StartRoutine(SynchroniseView()); }
  const RoutineHandle& Synchronisation() const { return _synchronisation; }
  // Shows the present status at once, but the points that the player saw last, if there are more to count up.
  void RefreshView(std::optional<int> seenPoints = {});

 private:
  enum class PointsChange { Jump, Count };

  Routine SynchroniseView();
  void Show(const CollectablesItemStatus& status, PointsChange change);
  void ShowPanels(api::collectables::ItemState state);
  void ShowPoints(int points);
  void EmitLevels(int count);

  void OnStatusUpdated();
  void OnCollectedPointsUpdated();

  std::shared_ptr<views::TransitionAnimationUtility> _transitions;
  std::shared_ptr<Item> _item;
  CollectablesAlbumSetType _setType = CollectablesAlbumSetType::Bronze;
  int _replay = 1;
  CollectablesItemStatus _shown;
  bool _canSynchroniseView = false;
  RoutineHandle _synchronisation;
};

}  // namespace qs::collectables
