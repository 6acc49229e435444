/*
 * Checks how texts travel between devices through the cloud store. Ending the run stands for
 * changing to another device, which knows nothing until it has synchronised.
 */
#include "engine/platform/CloudStore.h"

#include "tests/GameTest.h"

namespace
{
class CloudStoreTest : public GameTest
{
protected:
    // The switch is shared by all tests, so a failed one must not leave the cloud out of reach.
    ~CloudStoreTest() override { CloudStore::isReachable = true; }

    /// What one device stores goes out, and it hears of the others.
    void Synchronize()
    {
        CloudStore::Synchronize();
        Play(0.4f);
    }
};

TEST_F(CloudStoreTest, BringsTextsToOtherDevicesWithASynchronisation)
{
    struct Listener : Entity
    {
        int answers = 0;
    } listener;
    CloudStore::synchronized.Add(&listener, [&listener] { ++listener.answers; });

    CloudStore::Store("menu", "soto");
    CloudStore::Synchronize();
    // The answer never comes within the call, only while time passes.
    EXPECT_EQ(listener.answers, 0);
    Play(0.4f);
    EXPECT_EQ(listener.answers, 1);

    Loop::EndRun();  // the next one is another device, for none remembers anything
    EXPECT_EQ(CloudStore::Read("menu"), "");
    Synchronize();
    EXPECT_EQ(CloudStore::Read("menu"), "soto");
    // This device has seen the soto, so its text replaces it. It goes out without another call to
    // Synchronize before the run ends.
    CloudStore::Store("menu", "bakso");

    Loop::EndRun();
    Synchronize();
    EXPECT_EQ(CloudStore::Read("menu"), "bakso");
    EXPECT_EQ(listener.answers, 3);
}

TEST_F(CloudStoreTest, KeepsWhatADeviceCouldNotSee)
{
    CloudStore::Store("menu", "soto");
    Loop::EndRun();

    CloudStore::isReachable = false;
    Synchronize();
    EXPECT_EQ(CloudStore::Read("menu"), "");
    CloudStore::Store("menu", "bakso");
    CloudStore::Store("drink", "tea");
    CloudStore::isReachable = true;
    Synchronize();
    // The bakso was stored without having seen the soto, so the older text stays. Nobody else had
    // stored a drink, so that one is kept.
    EXPECT_EQ(CloudStore::Read("menu"), "soto");
    EXPECT_EQ(CloudStore::Read("drink"), "tea");
}
}  // namespace
