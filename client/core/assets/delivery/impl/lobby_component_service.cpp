#include "client/core/assets/delivery/impl/lobby_component_service.h"

#include "api/assets/records.h"
#include "api/init/records.h"
#include "base/container.h"
#include "base/text.h"
#include "client/core/assets/bundles/bundle_source.h"
#include "client/core/network/data_router.h"

namespace qs::assets {
namespace {

// "charms_main_spritesheet1" holds sprite sheets of the bundle "charms_main".
constexpr const char* kSpriteSheetBundlePostfix = "_spritesheet";

std::vector<std::string> SpriteSheetBundlesOf(const std::string& name, const api::assets::ComponentAsset& files) {
  std::vector<std::string> sheets;
  if (name.find(kSpriteSheetBundlePostfix) != std::string::npos) return sheets;
  for (const auto& file : files.AssetFiles) {
    if (file && file->Name.starts_with(name + kSpriteSheetBundlePostfix)) sheets.push_back(file->Name);
  }
  return sheets;
}

LobbyComponent TranslateComponent(const std::string& name, const api::assets::ComponentAsset& files) {
  LobbyComponent component{.Name = name};
  for (const auto& file : files.AssetFiles) {
    if (!file) continue;
    const std::string url = files.RootPath + '/' + file->Name + (Trim(file->Type).empty() ? "" : '.' + file->Type);
    component.Assets.push_back(
        std::make_shared<BundleSource>(file->Name, AssetManagementUtils::GetBundleInvariantName(ToLower(file->Name)),
                                       url, name, Hash128::Of(url), 0, SpriteSheetBundlesOf(file->Name, files)));
  }
  return component;
}

}  // namespace

LobbyComponentService::LobbyComponentService() {
  Inject<network::IDataRouterService>().Subscribe<api::init::IInitData>({this, &LobbyComponentService::OnInitData});
}

void LobbyComponentService::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  if (!data->LobbyComponentsJson) return;
  for (const auto& each : *data->LobbyComponentsJson) {
    const bool hasFiles = each && each->ComponentAsset && !each->ComponentAsset->AssetFiles.empty();
    if (!hasFiles || GetLobbyComponent(each->ComponentName)) continue;
    _lobbyComponents.push_back(
        std::make_shared<LobbyComponent>(TranslateComponent(each->ComponentName, *each->ComponentAsset)));
  }
}

std::shared_ptr<const LobbyComponent> LobbyComponentService::GetLobbyComponent(std::string_view componentName) const {
  for (const auto& each : _lobbyComponents) {
    if (EqualsIgnoreCase(each->Name, componentName)) return each;
  }
  return nullptr;
}

AssetSourcePtr LobbyComponentService::GetLobbyComponentAsset(std::string_view componentName,
                                                             std::string_view assetName) const {
  const auto component = GetLobbyComponent(componentName);
  if (!component) return nullptr;
  for (const AssetSourcePtr& each : component->Assets) {
    if (EqualsIgnoreCase(each->Name(), assetName)) return each;
  }
  return nullptr;
}

std::optional<std::vector<std::string>> LobbyComponentService::GetLobbyComponentUrls(
    const std::shared_ptr<const LobbyComponent>& component) const {
  if (!component) return std::nullopt;
  std::vector<std::string> urls;
  for (const AssetSourcePtr& each : component->Assets) urls.push_back(each->Url());
  return urls;
}

}  // namespace qs::assets
