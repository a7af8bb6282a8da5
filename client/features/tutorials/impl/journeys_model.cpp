/*
 * Keeps the journeys in memory and in step with the backend. The public methods wrap the Update
 * and Advance tasks in promises; both tasks ask the service, merge its answer into the list by
 * name and only then call the journey events, so that handlers see the new state. A change of user
 * empties the list.
 */
#include "client/features/tutorials/impl/journeys_model.h"

#include <algorithm>

#include "api/journeys/records.h"
#include "base/promise_bridge.h"
#include "client/core/account/user_service.h"

namespace qs::tutorials {
namespace {

// Finds a journey or a step. Returns null if the list has none of this name.
template <class T>
std::shared_ptr<T> FindNamed(const std::vector<std::shared_ptr<T>>& list, const std::string& name) {
  const auto found = std::ranges::find(list, name, [](const auto& each) { return each->InternalName; });
  return found == list.end() ? nullptr : *found;
}

}  // namespace

void JourneysModel::Initialize() { _user.UserChanged += {this, &JourneysModel::DropJourneys}; }

std::shared_ptr<api::journeys::IJourney> JourneysModel::GetJourney(const std::string& journeyName) const {
  return FindNamed(_journeys, journeyName);
}

std::shared_ptr<IPromise<>> JourneysModel::UpdateJourneys(std::vector<std::string> journeyNames) {
  return ToPromise(Update(std::move(journeyNames)));
}

std::shared_ptr<IPromise<>> JourneysModel::UpdateAllJourneys() { return ToPromise(Update({})); }

std::shared_ptr<IPromise<>> JourneysModel::AdvanceStep(const std::string& journeyName) {
  return ToPromise(Advance(journeyName, false));
}

std::shared_ptr<IPromise<>> JourneysModel::SkipTutorial(const std::string& journeyName, int subStepIndex) {
  // Raised before the request goes out, so a skip is announced even if ending the journey then
  // fails.
  OnJourneySkipped(subStepIndex);
  return AdvanceFinalStepAndEndJourney(journeyName);
}

std::shared_ptr<IPromise<>> JourneysModel::AdvanceFinalStepAndEndJourney(const std::string& journeyName) {
  return ToPromise(Advance(journeyName, true));
}

int JourneysModel::GetCurrentStepIndex(const api::journeys::IJourney& journey) const {
  const auto step = FindNamed(journey.Steps, journey.CurrentStep);
  // A CurrentStep that matches none of the steps counts as position 0.
  return step ? step->Position : 0;
}

bool JourneysModel::IsStepCompleted(const std::string& journeyName, const std::string& stepName) const {
  const auto journey = GetJourney(journeyName);
  const auto step = journey ? FindNamed(journey->Steps, stepName) : nullptr;
  // With the current step at position 2, the steps at 0 and 1 are completed and the one at 2 is
  // not. An unknown journey or step counts as completed, and that test also keeps the null journey
  // from being dereferenced.
  return !step || step->Position < GetCurrentStepIndex(*journey);
}

void JourneysModel::Merge(const JourneysService::JourneyList& fetched) {
  for (const auto& each : fetched) {
    // For a new name GetJourney returns null, which the list never holds, so the search reaches
    // the end and the journey is appended.
    const auto known = std::ranges::find(_journeys, GetJourney(each->InternalName));
    if (known == _journeys.end()) {
      _journeys.push_back(each);
    } else {
      *known = each;
    }
  }
}

Task<> JourneysModel::Update(std::vector<std::string> journeyNames) {
  const auto fetched = co_await _service.GetJourneys(std::move(journeyNames));
  std::vector<std::string> ended;
  for (const auto& each : fetched) {
    const auto known = GetJourney(each->InternalName);
    // Has to run before Merge, which replaces the records compared here. A journey first seen when
    // already completed is not reported.
    if (known && !known->Completed && each->Completed) ended.push_back(each->InternalName);
  }
  Merge(fetched);
  for (const std::string& each : ended) OnJourneyFoundEnded(each);
}

Task<> JourneysModel::Advance(std::string journeyName, bool isEnd) {
  // This shared pointer keeps the record and its steps alive across the await, even if the list is
  // emptied meanwhile.
  const auto journey = GetJourney(journeyName);
  if (!journey || journey->Steps.empty()) throw Exception("Cannot advance unknown Journey");
  const auto& steps = journey->Steps;
  const std::size_t next = static_cast<std::size_t>(GetCurrentStepIndex(*journey)) + 1;
  // Positions serve as indices from 0. With three steps, position 1 moves on to index 2, while
  // position 2 gives 3, which is past the end, so the journey ends at its last step.
  if (next >= steps.size()) isEnd = true;
  const std::string step = (isEnd ? steps.back() : steps[next])->InternalName;
  auto moved = co_await _service.Advance(journeyName, step, isEnd);
  if (moved.empty()) {
    // An empty answer means that the move succeeded but the fetch did not. The expected state goes
    // into a copy, so holders of the old record see no change.
    const auto expected = std::make_shared<api::journeys::Journey>(*journey);
    expected->CurrentStep = step;
    expected->Completed = isEnd;
    moved.push_back(expected);
  }
  Merge(moved);
  OnJourneyAdvanced(journeyName);
}

}  // namespace qs::tutorials
