/*
 * Declares a panel whose rows are built once in OnCreated, in five groups with a parent object
 * each, and then only refreshed.
 */
#pragma once

#include "client/features/qa/overlay/ui/overlay_panel.h"

namespace qs::qa {

// Lists what the engine knows about the device, the screen and the application.
class DeviceInfoView final : public OverlayPanel {
 public:
  // Used for the rows with short values. LongPropertyTemplate serves the entries marked IsLong.
  TemplateRef<PropertyView> PropertyTemplate{"_propertyViewTemplate"};
  TemplateRef<PropertyView> LongPropertyTemplate{"_longPropertyViewTemplate"};
  Ref<GameObject> DeviceProperties{"_deviceInfoPropertiesParent"};
  Ref<GameObject> ScreenProperties{"_screenInfoPropertiesParent"};
  Ref<GameObject> IosProperties{"_iOSInfoPropertiesParent"};
  Ref<GameObject> AndroidProperties{"_androidInfoPropertiesParent"};
  Ref<GameObject> ApplicationProperties{"_applicationInfoPropertiesParent"};

  void OnCreated() override;
  void Refresh() override { _rows.Refresh(); }

 private:
  // Holds the rows of all five groups. It is empty until OnCreated runs.
  PropertyRows _rows;
};

}  // namespace qs::qa
