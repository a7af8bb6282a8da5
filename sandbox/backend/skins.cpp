/*
 * Adds the themes to the init answer, reading ThemeCodes on each request, so that a later change
 * shows up.
 */
#include "sandbox/backend/skins.h"

namespace qs::sandbox {

const FeatureOf<Skins> kSkins;

Skins::Skins(Backend& backend) : Feature(backend) {
  backend.AddTo("/init", [this](const Request&) {
    JsonArray themes;
    for (const std::string& code : ThemeCodes)
      themes.push_back(JsonObject{{"code", code}, {"download_strategy", "blocking"}});
    return JsonObject{{"themes", themes}};
  });
}

}  // namespace qs::sandbox
