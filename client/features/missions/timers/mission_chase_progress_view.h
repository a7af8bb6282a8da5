#pragma once

#include <vector>

#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"

namespace qs::missions {

struct MissionChaseProgressViewModel;

// A row of dots, one for each objective of a mission chase.
class MissionChaseProgressView final : public Component {
 public:
  TemplateRef<GameObject> CompletedObjectiveTemplate{"_completedObjectiveTemplate"};
  TemplateRef<GameObject> NotStartedObjectiveTemplate{"_notStartedObjectiveTemplate"};
  Ref<GameObject> ProgressContainer{"_progressContainer"};

  void SetProgress(const MissionChaseProgressViewModel& progress);

 private:
  std::vector<Handle<GameObject>> _dots;
};

}  // namespace qs::missions
