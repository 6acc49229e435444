/*
 * Raises an event at listeners that come and go, and counts what they hear. A listener belongs to
 * a component and is either one of its methods or a free function given beside it. Listeners may
 * be added and removed while the event is being raised.
 */
#include "tests/GameTest.h"

namespace
{
/// Counts sales, and may change who else listens while it hears of one.
struct Seller : Component
{
    void Sold(int amount)
    {
        meals += amount;
        if (onSold)
            onSold();
    }
    void Hear() { ++heard; }

    std::function<void()> onSold;
    int meals = 0;
    int heard = 0;
};

class Events : public GameTest
{
protected:
    Seller* Add(const std::string& name)
    {
        auto* seller = World::AddObject(name)->AddComponent<Seller>();
        sold.Add(seller, &Seller::Sold);
        return seller;
    }

    Event<int> sold;
};

TEST_F(Events, MayBeChangedWhileTheyAreRaised)
{
    Seller* first = Add("first");
    Seller* second = Add("second");
    Seller* third = World::AddObject("third")->AddComponent<Seller>();
    first->onSold = [&]
    {
        sold.Remove(second, &Seller::Sold);
        sold.Add(third, &Seller::Sold);
    };
    sold.Raise(3);
    EXPECT_EQ(first->meals, 3);
    EXPECT_EQ(second->meals, 0);  // removed before its turn
    EXPECT_EQ(third->meals, 0);   // hears the next one
    // Otherwise the next raise would add third a second time.
    first->onSold = {};
    sold.Raise(2);
    EXPECT_EQ(third->meals, 2);
}

TEST_F(Events, ForgetListenersThatAreGone)
{
    Seller* seller = Add("seller");
    sold.Add(seller, &Seller::Hear);
    // The event cannot see the pointer inside the function; the seller given beside it tells when
    // to drop this listener.
    sold.Add(seller, [seller](int amount) { seller->meals += 10 * amount; });
    sold.Raise(1);
    EXPECT_EQ(seller->meals, 11);
    EXPECT_EQ(seller->heard, 1);
    World::Destroy(seller->object);
    PlayFrame();
    sold.Raise(1);  // nobody is left to hear it
}

TEST_F(Events, OneRemovalEndsAllOfTheSameKind)
{
    Seller* seller = Add("seller");
    // Add has already registered Sold, so one raise counts twice until the single Remove takes
    // both away.
    sold.Add(seller, &Seller::Sold);
    sold.Raise(1);
    EXPECT_EQ(seller->meals, 2);
    sold.Remove(seller, &Seller::Sold);
    sold.Raise(1);
    EXPECT_EQ(seller->meals, 2);
}
}  // namespace
