/*
 * Follows the availability of the feature flags and works out two answers on each change: whether
 * the handler is on, and which error to show. IsPetMetaReloadException then needs only the stored
 * result and the failure's message.
 */
#include "client/features/slots/game_screen/impl/pet_meta_error_handler.h"

#include "api/init/records.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/slots/player/slot_exception.h"

namespace qs::slots {
namespace {

constexpr const char* kPetMetaError =
    "PetLevelBannerScene.TimelineScenery: The following unloaded sceneries are holding up loading: "
    "PetLevelBannerScene.TimelineScenery";
constexpr const char* kPetMetaErrorFeatureFlag = "slot_error_restart";
constexpr const char* kPetMetaGameName = "quillbrook";

}  // namespace

void PetMetaErrorHandler::Initialize() {
  _featureFlags.AreFeatureFlagsAvailable().Bind(Callback<bool>(this, &PetMetaErrorHandler::OnFlagsAvailabilityChanged));
}

void PetMetaErrorHandler::OnFlagsAvailabilityChanged(bool areAvailable) {
  // Switched off first, so that flags that become unavailable leave it off.
  _hasCorrectFeatureFlag = false;
  if (!areAvailable || !_featureFlags.IsFeatureEnabled(kPetMetaErrorFeatureFlag)) return;
  const auto flag = _featureFlags.GetFeatureFlag(kPetMetaErrorFeatureFlag);
  const auto parameter = [&](const char* name) {
    return app::FeatureFlagExtensions::GetStringFeatureFlagParameterValue(flag->Parameters, name);
  };
  // The whole value has to match, so a list such as quillbrook,alpha does not count.
  _hasCorrectFeatureFlag = parameter("game_names") == kPetMetaGameName;
  _reloadError = errors::GameError::UnhandledGameError();
  // The general error keeps its own description if the flag has no message.
  if (const auto message = parameter("message")) _reloadError->Description = *message;
}

bool PetMetaErrorHandler::IsPetMetaReloadException(const std::exception_ptr& failure) const {
  // Null for a failure of another type, even one with the same text.
  const auto* error = As<SlotException>(failure);
  return _hasCorrectFeatureFlag && error && error->Message().find(kPetMetaError) != std::string::npos;
}

}  // namespace qs::slots
