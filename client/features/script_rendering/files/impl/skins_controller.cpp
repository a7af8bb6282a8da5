/*
 * Holds the skins of a game and changes from one to another, with at most one selected. Init fills
 * the list from the manifest; the two update methods look a skin up and hand it to Select, which
 * drops the old skin and starts the switcher on the new one. The switcher answers through
 * OnLoaded, which passes the result to the callers gathered in _waiting. OnCreated must have run
 * before a skin is selected, as it provides the switcher, and so must InitializeStoragePath, which
 * tells it the local folder.
 */
#include "client/features/script_rendering/files/skins_controller.h"

#include <algorithm>
#include <utility>

#include "base/json.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/impl/dynamic_asset_switcher.h"
#include "client/features/script_rendering/files/impl/skin_configuration.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"
#include "engine/log/engine_log.h"
#include "engine/scene/game_object.h"

namespace qs::script_rendering {
namespace {

// Null if there is none.
std::shared_ptr<SkinConfiguration> FindSkin(const std::vector<std::shared_ptr<SkinConfiguration>>& skins,
                                            const std::string SkinConfiguration::* member, const std::string& value) {
  // Ids and names share this search through the member pointer. If a value occurs twice, the first
  // skin is found.
  const auto found = std::ranges::find_if(skins, [&](const auto& each) { return (*each).*member == value; });
  return found == skins.end() ? nullptr : *found;
}

std::vector<std::string> TextsOf(const std::vector<std::shared_ptr<SkinConfiguration>>& skins,
                                 const std::string SkinConfiguration::* member) {
  std::vector<std::string> texts;
  for (const auto& each : skins) texts.push_back((*each).*member);
  return texts;
}

}  // namespace

SkinsController::SkinsController() = default;
SkinsController::~SkinsController() = default;

void SkinsController::OnCreated() {
  Register();
  _dynamicAssetSwitcher = &Owner().GetOrAdd<DynamicAssetSwitcher>();
}

void SkinsController::Init(const Json& skins) {
  Clear();
  // The old skins are gone by now, so a manifest without this list leaves the game with none.
  const Json& available = skins["available"];
  if (available.IsNull()) return;
  // The skins share this map, so it can be filled after they are made. It must be full before one
  // of them loads, because CompleteLoad looks its points up here.
  const auto points = std::make_shared<ReplacementPoints>();
  for (const Json& each : available.Items()) {
    if (each["id"].IsNull() || each["name"].IsNull() || each["path"].IsNull()) {
      WriteToEngineLog(LogKind::Error, "Invalid skin configuration");
      continue;
    }
    _skinConfigurations.push_back(
        std::make_shared<SkinConfiguration>(TextOf(each["id"]), TextOf(each["name"]), TextOf(each["path"]), points));
  }
  for (const Json& each : skins["replacement_points"].Items()) {
    (*points)[TextOf(each["id"])] = {.Path = TextOf(each["path"]), .Scene = TextOf(each["scene"])};
  }
}

void SkinsController::InitializeStoragePath(const std::string& gameFolder) {
  _dynamicAssetSwitcher->BaseLocal = gameFolder + "/skins";
}

bool SkinsController::IsValidSkin(const std::string& skinId) const {
  if (FindSkin(_skinConfigurations, &SkinConfiguration::Id, skinId)) return true;
  if (!skinId.empty()) WriteToEngineLog(LogKind::Warning, "Cannot find skin with id " + skinId);
  return false;
}

void SkinsController::UpdateSkin(const std::string& skinId, Completion completed) {
  Select(FindSkin(_skinConfigurations, &SkinConfiguration::Id, skinId), std::move(completed));
}

void SkinsController::UpdateSkinViaName(const std::string& skinName, Completion completed) {
  Select(FindSkin(_skinConfigurations, &SkinConfiguration::Name, skinName), std::move(completed));
}

std::vector<std::string> SkinsController::GetAllSkinIds() const {
  return TextsOf(_skinConfigurations, &SkinConfiguration::Id);
}

std::vector<std::string> SkinsController::GetAllSkinNames() const {
  return TextsOf(_skinConfigurations, &SkinConfiguration::Name);
}

void SkinsController::Select(Skin skin, Completion completed) {
  if (skin == _selected) {
    // Waiting callers mean that this skin is still loading, so the new one joins them. Otherwise
    // the change is over and the answer is immediate, also when no skin is wanted and none is
    // selected.
    _waiting.empty() ? completed(true) : _waiting.push_back(std::move(completed));
    return;
  }
  TessalineNativeFactory::ResetScene("main.tessaline");
  // Must come before the new completion is added, since it answers false to those who wait for the
  // earlier skin.
  Deselect();
  _selected = std::move(skin);
  _waiting.push_back(std::move(completed));
  // An unknown id or name arrives as null. That removes the current skin and counts as success;
  // IsValidSkin tells whether an id exists.
  if (!_selected) return OnLoaded(true);
  _dynamicAssetSwitcher->StartReplacement(BaseRemote, _selected, {this, &SkinsController::OnLoaded});
}

void SkinsController::Deselect() {
  // The switcher stops first, so that it no longer works on the skin that is unloaded next.
  _dynamicAssetSwitcher->Stop();
  if (const Skin before = std::exchange(_selected, nullptr)) before->Unload();
  for (const Completion& each : std::exchange(_waiting, {})) each(false);
}

void SkinsController::OnLoaded(bool isLoaded) {
  // Forgotten, so that a later request for the same skin starts a new load instead of passing for
  // already selected.
  if (!isLoaded) _selected = nullptr;
  if (TessalineObjects* objects = TessalineObjects::Instance()) objects->DynamicAssetSwitching();
  // The list is emptied before the calls. A completion that selects another skin thus adds to a
  // new list, and this result does not answer it.
  for (const Completion& each : std::exchange(_waiting, {})) each(isLoaded);
}

bool SkinsController::CurrentlyOverriding(std::uint32_t materialHash) const {
  return _selected && _selected->Covers(materialHash);
}

void SkinsController::ProvideOverride(Sprite2dCommand& command) const {
  if (_selected) _selected->ProvideOverride(command);
}

void SkinsController::Clear() {
  Deselect();
  _skinConfigurations.clear();
}

}  // namespace qs::script_rendering
