#pragma once

#include <gmock/gmock.h>

#include <memory>

#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/charms/testing/charms_stage.h"
#include "client/gui/views/view_manager.h"
#include "engine/assets/sprite_sheet.h"

namespace qs::charms {

// For tests of screens. The bundles have no art but what the test adds, and errors are recorded instead of shown.
class CharmsFixture : public testing::Test, protected CharmsStage {
 protected:
  CharmsFixture() {
    Bundles->Bundles["charms_main"]["CharmsUICompressed"] = Make<SpriteSheet>();
    Bundles->Bundles["charms_icons"];
    Container().Instance(Bundles).As<assets::IAssetBundlesProviderModel>().Override();
    Container().Instance(Errors).As<errors::IErrorReporter>().Override();
  }

  // Waits until the screen is open.
  template <class View>
  View& Current(const views::ViewDefinition& definition) {
    WaitForView(definition);
    return dynamic_cast<View&>(*Get<views::IViewManager>().GetView(definition));
  }

  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> Bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<errors::RecordingErrorReporter> Errors = Make<errors::RecordingErrorReporter>();
};

}  // namespace qs::charms
