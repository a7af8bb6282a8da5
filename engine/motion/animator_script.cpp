#include "engine/motion/animator_script.h"

#include <algorithm>
#include <utility>

namespace qs {
namespace {

AnimatorReaction Event(AnimatorHash name) { return {AnimatorReaction::Kind::Event, name}; }

std::vector<AnimatorScript::Row>& Table() {
  using When = AnimatorStimulus;
  // The events that the shared views wait for.
  static std::vector<AnimatorScript::Row> rows{
      {When::State("Appear"), Event("AnimationFinished")},
      {When::State("Disappear"), Event("AnimationFinished")},
      {When::State("MissionsAppear"), Event("AnimationFinished")},
      {When::State("RewardsAppear"), Event("AnimationFinished")},
      {When::Trigger("TransitionIn"), Event("TransitionInFinished")},
      {When::Trigger("TransitionOut"), Event("TransitionOutFinished")},
      {When::Bool("Locked", true), Event("LockedFinish")},
      {When::Bool("Locked", false), Event("UnlockedFinish")},
      {When::Trigger("Out"), Event("OutFinish")},
      {When::Start(), Event("AppearCompleted")},
      {When::Trigger("Disappear"), Event("DisappearCompleted")},
  };
  return rows;
}

}  // namespace

void AnimatorScript::Add(const AnimatorStimulus& when, AnimatorHash event, float seconds) {
  Add({when, Event(event), seconds});
}

void AnimatorScript::AddState(const AnimatorStimulus& when, AnimatorHash state, float seconds) {
  Add({when, {AnimatorReaction::Kind::State, state}, seconds});
}

void AnimatorScript::AddCall(const AnimatorStimulus& when, std::string operation, Constant with, float seconds) {
  Add({when, {AnimatorReaction::Kind::Call, {}, std::move(operation), std::move(with)}, seconds});
}

// Several features may need the same row.
void AnimatorScript::Add(Row row) {
  auto& rows = Table();
  if (std::find(rows.begin(), rows.end(), row) == rows.end()) rows.push_back(std::move(row));
}

const std::vector<AnimatorScript::Row>& AnimatorScript::Rows() { return Table(); }

bool AnimatorScript::HasState(AnimatorHash state) {
  return std::any_of(Rows().begin(), Rows().end(), [&](const Row& row) {
    return (row.When.What == AnimatorStimulus::Kind::State && row.When.Name == state) ||
           (row.Then.What == AnimatorReaction::Kind::State && row.Then.Name == state);
  });
}

}  // namespace qs
