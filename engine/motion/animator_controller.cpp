#include "engine/motion/animator_controller.h"

#include <algorithm>

#include "engine/assets/asset_finder.h"
#include "engine/assets/asset_kind.h"
#include "engine/assets/asset_type.h"
#include "engine/scene/setting_values.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

using Condition = AnimatorController::Condition;
using Layer = AnimatorController::Layer;
using State = AnimatorController::State;
using Transition = AnimatorController::Transition;

double ReadParameter(const Json& json) {
  if (json.GetKind() == Json::Kind::Bool) return json.As<bool>() ? 1 : 0;
  double number = 0;
  ReadSetting(json, number);
  return number;
}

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

std::vector<Transition> ReadTransitions(const Json& json, const Layer& layer) {
  std::vector<Transition> transitions;
  for (const Json& each : json.Items()) {
    std::string to;
    ReadSetting(each["to"], to);
    Transition transition;
    transition.To = layer.Find(to);
    if (transition.To == layer.States.size()) throw TemplateException("there is no state \"" + to + "\"");
    for (const auto& [parameter, test] : each["when"].Members()) {
      transition.Conditions.push_back(ReadCondition(parameter, test));
    }
    transition.ExitTime = transition.Conditions.empty() ? 1 : 0;
    if (!each["exitTime"].IsNull()) ReadSetting(each["exitTime"], transition.ExitTime);
    transitions.push_back(std::move(transition));
  }
  return transitions;
}

void ReadHandlers(const Json& names, bool onExit, State& state) {
  for (const Json& each : names.Items()) {
    std::string name;
    ReadSetting(each, name);
    state.Handlers.push_back({name, onExit});
  }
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
  for (const auto& [name, each] : states) layer.States.push_back({name});
  for (State& state : layer.States) {
    const Json& each = json["states"][state.Name];
    try {
      state.Clip = ReadStateClip(each["clip"], state.Name, assets);
      if (!each["speed"].IsNull()) ReadSetting(each["speed"], state.Speed);
      ReadHandlers(each["events"], false, state);
      ReadHandlers(each["exitEvents"], true, state);
      state.Transitions = ReadTransitions(each["transitions"], layer);
    } catch (const TemplateException& failure) {
      throw TemplateException("state \"" + state.Name + "\": " + failure.Message());
    }
  }
  layer.FromAny = ReadTransitions(json["any"], layer);
  return layer;
}

const bool kIsKnown = AssetKind::Register({"animator", {".controller"}, [](const AssetSource& source) {
                                             auto controller = ReadController(source.ReadJson(), source.Others);
                                             controller->Name = source.Name;
                                             return controller;
                                           }});

}  // namespace

std::size_t Layer::Find(AnimatorHash name) const {
  const auto found =
      std::find_if(States.begin(), States.end(), [&](const State& each) { return AnimatorHash(each.Name) == name; });
  return static_cast<std::size_t>(found - States.begin());
}

std::shared_ptr<AnimatorController> ReadController(const Json& json, IAssetFinder& assets) {
  auto controller = Make<AnimatorController>();
  for (const auto& [name, start] : json["parameters"].Members()) controller->Parameters[name] = ReadParameter(start);
  controller->Layers.push_back(ReadLayer(json, assets));
  for (const Json& each : json["layers"].Items()) controller->Layers.push_back(ReadLayer(each, assets));
  return controller;
}

}  // namespace qs
