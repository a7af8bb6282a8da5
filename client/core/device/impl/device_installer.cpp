#include "api/device/client.h"
#include "client/core/device/device_services.h"
#include "client/core/device/impl/application_context.h"
#include "client/core/device/impl/device_data_provider.h"
#include "client/core/device/impl/device_info_model.h"
#include "client/core/device/impl/device_info_service.h"
#include "client/core/device/impl/device_orientation_manager.h"
#include "client/core/device/impl/file_manager.h"
#include "client/core/device/impl/local_storage.h"
#include "client/core/device/impl/native_message_box.h"
#include "client/core/device/impl/never_sleep_service.h"
#include "client/core/device/impl/persistent_store_manager.h"
#include "client/core/device/impl/url_opener.h"
#include "client/core/device/kit/orvkit_engine.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::device {
namespace {

void BindDeviceInfoService(Container& container) {
  BindSingle<IDeviceInfoService, DeviceInfoService>(container);
  BindSingle<api::device::IDeviceApi, api::device::DeviceApi>(container);
}

void BindKitEngine(Container& container) {
  container.Instance(Self(&kit::OrvKitEngine::Instance())).As<kit::IEngineLifecycle>();
}

const CompositionStep kSteps[] = {
    {"PersistentStoreManager", BindDeviceServices},
    {"LocalStorage", BindSingle<utils::ILocalStorage, LocalStorage>},
    {"OrvKitEngine", BindKitEngine},
    {"DeviceOrientationManager", BindSingle<IOrientationManager, DeviceOrientationManager>},
    {"DeviceInfoModel", BindAllInterfaces<DeviceInfoModel>},
    {"NeverSleepService", BindAllInterfaces<NeverSleepService>},
    {"DeviceServiceInstaller", BindDeviceInfoService},
};

}  // namespace

void BindDeviceServices(Container& container) {
  container.Bind<PersistentStoreManager>().As<IPersistentStoreManager>();
  container.Bind<DeviceDataProvider>().As<IDeviceDataProvider>();
  container.Bind<ApplicationContext>().As<IApplicationContext>();
  container.Bind<FileManager>().As<IFileManager>();
  container.Bind<NativeMessageBox>().As<INativeMessageBox>().Transient();
  container.Bind<UrlOpener>().As<IUrlOpener>();
}

}  // namespace qs::device
