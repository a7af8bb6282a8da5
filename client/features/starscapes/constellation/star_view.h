#pragma once

#include "client/features/starscapes/data/star.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::starscapes {

// A star with rings, one for every two of its planets. The player can press it once it is completed.
class StarView final : public Component {
 public:
  Event<int> StarClicked;  // the star's id

  int Id() const { return _id; }
  StarStatus Status() const { return _status; }
  void SetStar(const Star& star);
  // Throws for a finalized star, for which it has no look.
  void UpdateStar(StarStatus status, StarType type);
  void ShowLocked();

 private:
  void OnCreated() override;
  void SetStatus(StarStatus status);
  void Show(bool isLocked, bool isCompleted);

  Ref<GameObject> _lockedDisplay{"_lockedDisplay"};
  Ref<GameObject> _completedDisplay{"_completedDisplay"};
  Ref<GameObject> _starChallengeDisplay{"_starChallengeDisplay"};
  Ref<GameObject> _starPrizeDisplay{"_starPrizeDisplay"};
  RefList<GameObject> _ringDisplays{"_ringDisplays"};
  RefList<GameObject> _inactiveRings{"_inactiveRings"};
  RefList<GameObject> _activeRings{"_activeRings"};
  Ref<Button> _button{"_button"};
  int _id = 0;
  StarStatus _status = StarStatus::Incomplete;
};

// Joins two StarViews.
class ConstellationLine final : public Component {
 public:
  void Join(const StarView& from, const StarView& to);
  void ShowComplete() { Show(true); }
  void ShowIncomplete() { Show(false); }

 private:
  void Show(bool isComplete) {
    _inactiveObject->SetActive(!isComplete);
    _activeObject->SetActive(isComplete);
  }

  Ref<GameObject> _inactiveObject{"InactiveObject"};
  Ref<GameObject> _activeObject{"ActiveObject"};
};

}  // namespace qs::starscapes
