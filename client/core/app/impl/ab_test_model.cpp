/*
 * Holds the A/B tests from the latest init data and answers lookups in them. New init data
 * replaces the list and then raises ABTestsRefreshed, while a change of account empties it until
 * the next init data arrives.
 */
#include "client/core/app/impl/ab_test_model.h"

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/app/named_records.h"

namespace qs::app {

using api::init::IInitData;

bool ABTestModel::IsExperimentEnabled(std::string_view experimentName, std::string_view disabledVariantName) const {
  const auto test = AbTestExtension::GetAbTestDataByKey(_abTests, experimentName);
  // A test without a value counts as disabled, just like a missing one.
  return test && test->Value && *test->Value != disabledVariantName;
}

void ABTestModel::Initialize() {
  _dataRouterService.Subscribe<api::shared::IPlayer>({this, &ABTestModel::OnPlayer});
  _dataRouterService.Subscribe<IInitData>({this, &ABTestModel::OnInitData});
}

void ABTestModel::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  // Leaves an empty list rather than no list, so tests of the previous account are no longer
  // found.
  if (_accounts.HasChanged(*player)) _abTests.emplace();
}

void ABTestModel::OnInitData(const std::shared_ptr<IInitData>& data) {
  // Must precede the event, so that its listeners already read the new tests.
  _abTests = data->AbTesting;
  ABTestsRefreshed();
}

std::string AbTestExtension::GetAbTestVariantByKey(const AbTests& tests, std::string_view experimentName) {
  const auto test = GetAbTestDataByKey(tests, experimentName);
  return test ? test->Value.value_or("") : "";
}

std::shared_ptr<api::init::IAbTest> AbTestExtension::GetAbTestDataByKey(const AbTests& tests,
                                                                        std::string_view experimentName) {
  return tests ? FindNamed(*tests, &api::init::AbTest::ExperimentName, experimentName) : nullptr;
}

}  // namespace qs::app
