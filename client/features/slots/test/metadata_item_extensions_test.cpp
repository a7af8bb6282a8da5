/*
 * Pins down how metadata text is read as numbers, including duplicate, empty, malformed and
 * missing entries.
 */
#include "client/features/slots/metadata_item_extensions.h"

#include <gtest/gtest.h>

#include "api/games/records.h"

namespace qs::slots {
namespace {

std::shared_ptr<api::games::IMetadataItem> Item(std::string name, std::optional<std::string> value) {
  auto item = std::make_shared<api::games::MetadataItem>();
  item->Name = std::move(name);
  item->Value = std::move(value);
  return item;
}

TEST(MetadataItems, AreReadAsNumbers) {
  const MetdataItemExtensions::Metadata metadata = {Item("minimum", "1.5"), Item("minimum", "2"),
                                                    Item("countdown", "7"), Item("empty", {}), Item("text", "x")};
  // Two items are named "minimum" and the first one wins, so the result is 1.5 and not 2.
  EXPECT_EQ(MetdataItemExtensions::GetFloat(metadata, "minimum"), 1.5f);
  EXPECT_EQ(MetdataItemExtensions::GetInt(metadata, "countdown"), 7);
  // An item without a value reads as 0, whereas text that is not a number throws.
  EXPECT_EQ(MetdataItemExtensions::GetInt(metadata, "empty"), 0);
  EXPECT_THROW(MetdataItemExtensions::GetInt(metadata, "text"), FormatException);

  int value = 3;
  EXPECT_FALSE(MetdataItemExtensions::TryGetInt(metadata, "missing", value));
  // A failed TryGetInt overwrites the caller's 3 with 0, so a default set beforehand does not
  // survive.
  EXPECT_EQ(value, 0);
  try {
    MetdataItemExtensions::GetInt(metadata, "missing");
    FAIL();
  } catch (const Exception& failure) {
    EXPECT_EQ(failure.Message(), "missing is not configured, please verify metadata");
  }
}

}  // namespace
}  // namespace qs::slots
