#pragma once

#include "client/core/assets/delivery/embedded_bundles.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::assets {

// Gives the test's package the bundles that the client cannot start without.
inline void ShipEmptyEmbeddedBundles() {
  using Embedded = AssetBundlesServiceQsExtension;
  for (const char* name : {Embedded::EmbeddedBundleName, Embedded::LobbyBundleName}) {
    Platform::Get<IFiles>().Write(Embedded::PathOf(name) + "/assets.json", "[]");
  }
}

}  // namespace qs::assets
