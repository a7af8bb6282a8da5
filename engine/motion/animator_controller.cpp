/*
 * Turns a controller's JSON into an AnimatorController and registers the ".controller" asset kind
 * that uses it. ReadController reads the parameters, then the first layer from the same object and
 * the upper ones from "layers". ReadLayer lists a layer's state names before it reads its
 * transitions, because ReadTransition resolves each target to an index through Layer::Find. An
 * unknown target, test or clip, or a layer without states, throws a TemplateException.
 */
#include "engine/motion/animator_controller.h"

#include <algorithm>

#include "engine/assets/asset_finder.h"
#include "engine/assets/asset_kind.h"
#include "engine/assets/asset_type.h"
#include "engine/assets/json_members.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

using Condition = AnimatorController::Condition;
using Layer = AnimatorController::Layer;
using State = AnimatorController::State;
using Transition = AnimatorController::Transition;

// Parameters are kept as doubles whatever their kind, so true becomes 1 and false becomes 0.
double ReadParameter(const Json& json) {
  if (json.GetKind() == Json::Kind::Bool) return json.As<bool>() ? 1 : 0;
  double number = 0;
  ReadSetting(json, number);
  return number;
}

// A plain value asks for equality: {"IsShown": true} gives Is with 1. An object must hold exactly
// one test, so {"above": 3} gives Above with 3, while {"above": 3, "below": 9} throws.
Condition ReadCondition(const std::string& parameter, const Json& json) {
  if (!json.IsObject()) return {parameter, Condition::Test::Is, ReadParameter(json)};
  if (json.Members().size() == 1) {
    const auto& [test, value] = *json.Members().begin();
    if (test == "not") return {parameter, Condition::Test::Not, ReadParameter(value)};
    if (test == "above") return {parameter, Condition::Test::Above, ReadParameter(value)};
    if (test == "below") return {parameter, Condition::Test::Below, ReadParameter(value)};
  }
  throw TemplateException(parameter + " cannot be tested by " + json.ToString());
}

Transition ReadTransition(const Json& json, const Layer& layer) {
  CheckMembers(json, {"to", "when", "exitTime"});
  std::string to;
  ReadSetting(json["to"], to);
  Transition transition;
  transition.To = layer.Find(to);
  // Find returns States.size() for an unknown name. Stored as a target, that would index past the
  // last state.
  if (transition.To == layer.States.size()) throw TemplateException("there is no state \"" + to + "\"");
  ReadMap(json, "when", [&](const std::string& parameter, const Json& test) {
    transition.Conditions.push_back(ReadCondition(parameter, test));
  });
  // The default is set before "exitTime" is read, so a written value wins. With conditions it is
  // 0, and the clip need not have played at all.
  transition.ExitTime = transition.Conditions.empty() ? 1 : 0;
  ReadMember(json, "exitTime", transition.ExitTime);
  return transition;
}

void ReadHandlers(const Json& json, const char* list, bool onExit, State& state) {
  std::vector<std::string> names;
  ReadMember(json, list, names);
  for (const std::string& name : names) state.Handlers.push_back({name, onExit});
}

std::shared_ptr<AnimationClip> ReadStateClip(const Json& json, const std::string& state, IAssetFinder& assets) {
  if (json.IsNull()) return Make<AnimationClip>();
  if (json.IsObject()) return ReadClip(json, state);
  std::string name;
  ReadSetting(json, name);
  auto clip = AsAsset<AnimationClip>(assets.FindAsset(name, AssetType::Of<AnimationClip>()));
  if (!clip) throw TemplateException("there is no clip \"" + name + "\"");
  return clip;
}

Layer ReadLayer(const Json& json, IAssetFinder& assets) {
  Layer layer;
  const JsonObject& states = json["states"].Members();
  if (states.empty()) throw TemplateException("an animator needs states");
  // All names must be listed before the next loop, so that a transition can lead to a state
  // written further down. That loop must not add states, as it holds a reference into the vector.
  for (const auto& [name, each] : states) layer.States.push_back({name});
  for (State& state : layer.States) {
    const Json& own = json["states"][state.Name];
    ReadAt("state \"" + state.Name + "\"", [&] {
      CheckMembers(own, {"clip", "speed", "events", "exitEvents", "transitions"});
      state.Clip = ReadStateClip(own["clip"], state.Name, assets);
      ReadMember(own, "speed", state.Speed);
      ReadHandlers(own, "events", false, state);
      ReadHandlers(own, "exitEvents", true, state);
      ReadList(own, "transitions", [&](const Json& each) { state.Transitions.push_back(ReadTransition(each, layer)); });
    });
  }
  ReadList(json, "any", [&](const Json& each) { layer.FromAny.push_back(ReadTransition(each, layer)); });
  return layer;
}

// Runs during static initialisation. Clips that the controller names are looked up through
// source.Others.
const bool kControllerIsKnown = AssetKind::Register({"animator", {".controller"}, [](const AssetSource& source) {
                                                       auto controller =
                                                           ReadController(source.ReadJson(), source.Others);
                                                       controller->Name = source.Name;
                                                       return controller;
                                                     }});

}  // namespace

// Compares hashes, not text. On a miss the end iterator minus the beginning yields States.size().
std::size_t Layer::Find(AnimatorHash name) const {
  const auto found =
      std::find_if(States.begin(), States.end(), [&](const State& each) { return AnimatorHash(each.Name) == name; });
  return static_cast<std::size_t>(found - States.begin());
}

std::shared_ptr<AnimatorController> ReadController(const Json& json, IAssetFinder& assets) {
  CheckMembers(json, {"parameters", "states", "any", "layers"});
  auto controller = Make<AnimatorController>();
  ReadMap(json, "parameters",
          [&](const std::string& name, const Json& start) { controller->Parameters[name] = ReadParameter(start); });
  // The top-level object doubles as layer 0, so the first entry of "layers" becomes layer 1.
  controller->Layers.push_back(ReadLayer(json, assets));
  ReadList(json, "layers", [&](const Json& each) {
    CheckMembers(each, {"states", "any"});
    controller->Layers.push_back(ReadLayer(each, assets));
  });
  return controller;
}

}  // namespace qs
