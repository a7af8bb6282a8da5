/*
 * Splits the themes of each init data into the default ones and those of wheel bonuses. Both lists
 * are replaced before ThemesUpdated is raised, so a handler reads a matching pair.
 */
#include "client/features/skins/impl/themes_model.h"

#include "api/bonuses/records.h"
#include "api/init/records.h"
#include "client/core/network/data_router.h"

namespace qs::skins {
namespace {

Themes GetThemesForZarnelWheel(const api::init::InitData& data) {
  Themes themes;
  if (!data.Bonuses) return themes;
  for (const auto& bonus : *data.Bonuses) {
    const auto wheel = std::dynamic_pointer_cast<api::bonuses::IItemConsumeBonus>(bonus);
    // A bonus with the themes zarnelwheel_Gold and shop_red adds only the former. The empty check
    // must stay ahead of front().
    if (wheel && !wheel->Themes.empty() && wheel->Themes.front()) themes.push_back(wheel->Themes.front());
  }
  return themes;
}

}  // namespace

void ThemesModel::Initialize() { _dataRouter.Subscribe<api::init::IInitData>({this, &ThemesModel::OnInitData}); }

void ThemesModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  _defaultThemes = data->Themes.value_or(Themes());
  // Readers of the list may then dereference each entry.
  std::erase(_defaultThemes, nullptr);
  _additionalThemes = GetThemesForZarnelWheel(*data);
  ThemesUpdated();
}

}  // namespace qs::skins
