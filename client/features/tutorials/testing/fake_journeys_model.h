/*
 * Holds journeys by name and leaves each request to end a step open until the test settles it. A
 * request records the journey's name and creates a new promise; Advance or Refuse then settles
 * that promise, so one of the requests has to come first. Only the latest promise is kept, so an
 * earlier one that is still open can't be answered any more.
 */
#pragma once

#include <algorithm>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "api/journeys/records.h"
#include "base/promise_utils.h"
#include "client/features/tutorials/journeys_model.h"

namespace qs::tutorials {

// Keeps the journeys that the test adds. The test answers each request to end a step.
class FakeJourneysModel final : public Object, public IJourneysModel {
 public:
  // A journey whose steps are named "1", "2" and so on, at its first step.
  api::journeys::Journey& Add(const std::string& name, std::vector<api::journeys::Step> steps) {
    // Replaces a journey of the same name. The returned reference is for changes before Advance,
    // which puts a copy in the map.
    auto& journey = *(_journeys[name] = std::make_shared<api::journeys::Journey>());
    journey.InternalName = name;
    journey.CurrentStep = "1";
    for (auto& each : steps) {
      // The size before the insertion is the index: the first step gets position 0 and the name
      // "1".
      each.Position = static_cast<int>(journey.Steps.size());
      each.InternalName = std::to_string(each.Position + 1);
      journey.Steps.push_back(std::make_shared<api::journeys::Step>(std::move(each)));
    }
    return journey;
  }

  // Answers the latest request. The journey then is at its next step, or completed.
  void Advance() {
    const auto current = _journeys.at(Advanced.back());
    // Works on a copy, so whoever still holds the previous journey sees it unchanged.
    const auto next = std::make_shared<api::journeys::Journey>(*current);
    const auto step = std::stoul(current->CurrentStep);
    // With two steps, ending "1" leads to "2". Ending "2" completes the journey and leaves
    // CurrentStep at "2".
    next->Completed = step >= current->Steps.size();
    if (!next->Completed) next->CurrentStep = std::to_string(step + 1);
    _journeys[Advanced.back()] = next;
    // Comes after the new journey is stored, so that handlers of the promise already find it.
    _answer->Dispatch();
  }
  void Refuse() { _answer->ReportFail(std::make_exception_ptr(Exception("no connection"))); }

  std::shared_ptr<IPromise<>> UpdateJourneys(std::vector<std::string>) override { return FulfilledPromise(); }
  std::shared_ptr<IPromise<>> UpdateAllJourneys() override { return FulfilledPromise(); }
  std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string& name) const override {
    const auto found = _journeys.find(name);
    return found == _journeys.end() ? nullptr : found->second;
  }
  std::shared_ptr<IPromise<>> AdvanceStep(const std::string& name) override {
    Advanced.push_back(name);
    return _answer = Make<Promise<>>();
  }
  std::shared_ptr<IPromise<>> SkipTutorial(const std::string& name, int) override { return AdvanceStep(name); }
  std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string& name) override {
    return AdvanceStep(name);
  }

  int GetCurrentStepIndex(const api::journeys::IJourney& journey) const override {
    return std::stoi(journey.CurrentStep) - 1;
  }
  bool IsStepCompleted(const std::string& name, const std::string& step) const override {
    const auto journey = GetJourney(name);
    // A journey that was never added counts as completed. Steps compare as numbers, so "9" comes
    // before "10".
    return !journey || std::stoi(step) < std::stoi(journey->CurrentStep);
  }

  std::vector<std::string> Advanced;  // the journeys whose step was to end

 private:
  std::map<std::string, std::shared_ptr<api::journeys::Journey>> _journeys;
  std::shared_ptr<Promise<>> _answer;
};

}  // namespace qs::tutorials
