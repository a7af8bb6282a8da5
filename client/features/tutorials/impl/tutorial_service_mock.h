#pragma once

#include <map>

#include "api/init/records.h"
#include "base/object.h"
#include "client/features/tutorials/tutorial_service.h"

namespace qs::tutorials {

// For test builds: keeps its state in memory only, so the player sees the tutorial at every start.
class TutorialServiceMock final : public Object, public ITutorialService {
 public:
  void Init() override {
    constexpr int kGameConfiguration = 91;
    TutorialConfigurationUpdated(std::make_shared<api::init::TutorialConfiguration>(
        api::init::TutorialConfiguration{.Show = true, .GameConfiguration = kGameConfiguration}));
  }
  void IncrementStarBeenOpenedCount() override { ++_starsOpened; }
  void IncrementSlotPlayCount() override { ++_slotPlays; }
  std::int64_t GetStarsBeenOpenedCount() override { return _starsOpened; }
  std::int64_t GetSlotPlayCount() override { return _slotPlays; }
  int GetIncrementedSessionCount() override { return ++_sessions; }
  int GetSessionCount() override { return _sessions; }
  void SetTutorialSeenStatusForEvent(TutorialEvent step, bool isSeen) override { _seen[step] = isSeen; }
  bool GetTutorialSeenStatusOfEvent(TutorialEvent step) override {
    const auto known = _seen.find(step);
    return known != _seen.end() ? known->second : _isAllSeen;
  }
  void SetTutorialIsSeen() override {
    _seen.clear();
    _isAllSeen = true;
  }
  void ClearSavedData() override {}

 private:
  std::map<TutorialEvent, bool> _seen;
  bool _isAllSeen = false;  // the default for steps that are not in _seen
  int _sessions = 0;
  int _starsOpened = 0;
  int _slotPlays = 0;
};

}  // namespace qs::tutorials
