"""Checks that kill_client notices each way in which a purchase can go wrong."""
import importlib.machinery
import importlib.util
import pathlib
import unittest

TOOL = pathlib.Path(__file__).resolve().parent.parent / "kill_client"
loader = importlib.machinery.SourceFileLoader("kill_client", str(TOOL))
kill_client = importlib.util.module_from_spec(importlib.util.spec_from_loader("kill_client", loader))
loader.exec_module(kill_client)


def purchase(state=kill_client.CONSUMED, product="com.quellstar.coins_gems"):  # brings 40 gems
    return {"productIds": [product], "purchaseState": state}


def books(credited, gems, **others):
    return {"credited": credited, "currencies": [{"type": "gems", "value": gems}, {"type": "coins", "value": 500}],
            "gems_of_rewards": 0, "items": [], "wasted": []} | others


class Comparison(unittest.TestCase):
    def compare(self, charged, credited, gems, shown=None, **others):
        shown = {"gems": gems, "coins": 500} | (shown or {})
        return " ".join(kill_client.compare(charged, books([], 75), books(credited, gems, **others), shown))

    def test_accepts_what_was_credited_once(self):
        self.assertEqual(self.compare({}, [], 75), "")
        self.assertEqual(self.compare({"A": purchase(), "B": purchase()}, ["A", "B"], 155), "")
        case = purchase(product="com.quellstar.golden.case")
        self.assertEqual(self.compare({"A": case}, ["A"], 80, gems_of_rewards=5), "")
        dropped = purchase(state=kill_client.DROPPED)
        self.assertEqual(self.compare({"A": dropped}, [], 75), "")
        self.assertEqual(self.compare({"A": dropped}, ["A"], 115), "")
        self.assertEqual(self.compare({"A": purchase(product="com.quellstar.anniversary.gems")}, ["A"], 105), "")

    def test_names_each_fault(self):
        case, unused = purchase(product="com.quellstar.golden.case"), [{"allocated_item_id": "9301"}]
        cases = {
            "A was charged and not credited": self.compare({"A": purchase()}, [], 115),
            "A was credited and not charged": self.compare({}, ["A"], 75),
            "A was never finished": self.compare({"A": purchase(state=1)}, ["A"], 115),
            "counts 155 gems, but the purchases make 115": self.compare({"A": purchase()}, ["A"], 155),
            "counts 75 gems, but the purchases make 115": self.compare({"A": purchase()}, ["A"], 75),
            "com.quellstar.golden.case was paid for, and never handed out":
                self.compare({"A": case}, ["A"], 75, items=unused),
            "B paid for what the player had already": self.compare({"A": case, "B": case}, ["A", "B"], 75, wasted=["B"]),
            "shows 499 coins, but the backend counts 500": self.compare({}, [], 75, {"coins": 499}),
        }
        for fault, found in cases.items():
            self.assertIn(fault, found)


if __name__ == "__main__":
    unittest.main()
