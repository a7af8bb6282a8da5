#pragma once

#include "client/features/starscapes/data/star.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::starscapes {

// A star as a button. The player can press it once it is completed.
class StarscapesStarView final : public Component {
 public:
  Event<int> StarClicked;  // the star's id

  int Id() const { return _id; }
  void SetStar(const Star& star);
  StarStatus Status() const { return _status; }
  void UpdateStar(StarStatus status);

 private:
  void OnCreated() override;

  Ref<GameObject> _lockedDisplay{"lockedDisplay"};
  Ref<GameObject> _unlockedDisplay{"unlockedDisplay"};  // only ever hidden
  Ref<GameObject> _completedDisplay{"completedDisplay"};
  Ref<GameObject> _finalizedDisplay{"finalizedDisplay"};
  Ref<Button> _button{"button"};
  int _id = 0;
  StarStatus _status = StarStatus::Incomplete;
};

}  // namespace qs::starscapes
