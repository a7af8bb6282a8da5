/*
 * Keeps usage counters and the seen flags of single tutorial steps in the persistent store, where
 * both are plain numbers read through the same helper. Whether the tutorial as a whole has been
 * seen is held in memory instead, taken from init data and reported through the API.
 */
#include "client/features/tutorials/impl/tutorial_service.h"

#include "api/init/records.h"
#include "api/tutorial/client.h"
#include "base/enum_name.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"

namespace qs::tutorials {
namespace {

// These strings are the stored keys, so renaming one would make its count start again from 0.
constexpr const char* kUniqueSessionCountKey = "UniqueSessionCount";
constexpr const char* kStarBeenOpenedCountKey = "StarBeenOpenedCount";
constexpr const char* kSlotsPlayCountKey = "SlotsPlayCount";

// ClearSavedData stops at this value, so a step with a higher number would keep its flag.
constexpr int kLastStep = static_cast<int>(TutorialEvent::SpinToWinNextGen);

}  // namespace

TutorialService::TutorialService() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &TutorialService::OnInitData});
}

void TutorialService::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Without a tutorial part the flag keeps its value, but the update below is still raised, then
  // with null.
  if (data->Tutorial) _isTutorialSeen = !data->Tutorial->Show;
  TutorialConfigurationUpdated(data->Tutorial);
}

std::int64_t TutorialService::Read(const std::string& key) {
  std::int64_t value = 0;
  _store.GetValueWithKey(key, value);
  return value;
}

std::int64_t TutorialService::Increment(const std::string& key) {
  // A stored 4 becomes 5, both in the store and as the result.
  const std::int64_t value = Read(key) + 1;
  _store.AddOrUpdateKeyAndValue(key, value);
  return value;
}

void TutorialService::IncrementStarBeenOpenedCount() { Increment(kStarBeenOpenedCountKey); }
void TutorialService::IncrementSlotPlayCount() { Increment(kSlotsPlayCountKey); }
std::int64_t TutorialService::GetStarsBeenOpenedCount() { return Read(kStarBeenOpenedCountKey); }
std::int64_t TutorialService::GetSlotPlayCount() { return Read(kSlotsPlayCountKey); }
int TutorialService::GetIncrementedSessionCount() { return static_cast<int>(Increment(kUniqueSessionCountKey)); }
int TutorialService::GetSessionCount() { return static_cast<int>(Read(kUniqueSessionCountKey)); }

void TutorialService::SetTutorialSeenStatusForEvent(TutorialEvent step, bool isSeen) {
  // The enum value's name is the key, so renaming a step loses its stored flag.
  _store.AddOrUpdateKeyAndValue(EnumName(step), isSeen ? 1 : 0);
}

bool TutorialService::GetTutorialSeenStatusOfEvent(TutorialEvent step) { return Read(EnumName(step)) != 0; }

void TutorialService::SetTutorialIsSeen() {
  // The request is sent without waiting for its outcome.
  if (!_isTutorialSeen) _api.SetTutorialSeen().Ignore();
}

void TutorialService::ClearSavedData() {
  for (const char* key : {kUniqueSessionCountKey, kStarBeenOpenedCountKey, kSlotsPlayCountKey}) {
    _store.AddOrUpdateKeyAndValue(key, 0);
  }
  for (int number = 0; number <= kLastStep; ++number) {
    const auto step = static_cast<TutorialEvent>(number);
    // A number without a named step is recognised by EnumName giving back its digits, as "7" would
    // be for 7. Skipping it keeps such keys out of the store.
    const bool isStep = EnumName(step) != std::to_string(number);
    if (isStep) SetTutorialSeenStatusForEvent(step, false);
  }
}

}  // namespace qs::tutorials
