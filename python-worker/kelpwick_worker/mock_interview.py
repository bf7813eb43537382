"""An invented interview about a shared garden, for trying the application without a model.

A blank line ends an exchange; its first line is the question.
"""

EXCHANGES = [
    exchange.splitlines()
    for exchange in """
Could you start by telling me how you first heard about the garden?
It was my neighbour Rosa, actually.
She knocked one evening with a bag of beans, far more than she could eat, and asked if I wanted some.
I had lived next door to her for three years and we had never really talked.
So the beans came first, and then the garden.

What was it like the first time you went there?
Honestly, I nearly turned round at the gate.
Everybody seemed to know what they were doing, and I was standing there in my office shoes.
Then Daniel handed me a fork and said, that corner needs digging, take your time.
Nobody asked me anything about myself, and that was exactly what I needed.
Mm-hm.
I dug for two hours and slept better than I had in months.

When you say it was what you needed, what was going on for you then?
I had moved to Millbrook for work, and then the work stopped.
You don't notice how much of your week is made of other people until they are gone.
I would go from Friday to Monday without saying a word out loud.
It sounds worse than it felt at the time, because at the time I felt nothing much.

How did you get through those weekends?
I kept the radio on, mostly for the voices.
I would make a list on Saturday morning, and the list would say things like bread and stamps.
If I had been to the shop, I counted it as a day on which something happened.

And what did a Saturday look like once you had joined?
Quite different, and quite quickly.
You have to be there by nine, because Mrs Okafor brings the tea and she doesn't wait.
Then you water, you weed, you complain about the slugs together.
By one o'clock I was tired in a good way, and I had talked to six people without trying.

Is there a moment from that first year that has stayed with you?
There was one evening in September.
We had carried the long table out under the apple tree, and everyone had cooked something from their own patch.
Mine was a very small bowl of tomatoes.
Rosa stood up and said, these are from next door, and they clapped.
I still can't tell that story without my voice going a little.

What do you think they were clapping for?
Not for the tomatoes, they were terrible.
I think they had all been new once, and they remembered it.
It was a way of saying, you live here now.

You mentioned your family earlier; what do they make of it?
My sister thinks it's funny, because as a child I would not touch anything with soil on it.
My mother asks about the plants first and about me second, which makes it easier to answer.
When she came to visit in the spring, I showed her the garden before I showed her the flat.

Have there been times when you thought about leaving?
Yes, in the second winter.
There was an argument about the fence, of all things, and people took sides.
I stayed away for three weeks and told everybody that I had a cold.

What brought you back?
Daniel left a note under my door.
It only said that the garlic was coming up and that it was mine.
You can't really argue with garlic.

How do you deal with disagreements there now?
We have a rule that nobody decides anything in the rain.
It began as a joke, but it works, because by the time it is dry most people have calmed down.
And we write things on the board in the shed, so that the loudest voice doesn't always win.

Would you say that your idea of home has changed?
I used to think home was a place you had already got, or had lost.
Now I think it is more like the garden, you have to keep turning up.
If I missed a month, it would still be there, but it would be a little less mine.

Who would notice if you did not turn up?
Rosa, first of all, she would be at my door within the hour.
Then Mrs Okafor, because there would be a cup left over.
That is a strange thing to be grateful for, a cup with nobody to drink from it.

What has been the hardest thing to learn?
To leave things alone.
In my old job you were paid to do something about everything, and at once.
A seed doesn't care how many times you look at it.
I am still not very patient, but I have learned to pretend, and after a while it is nearly the same.

Did anything about it surprise you?
How much people tell you when they don't have to look at you.
You are both bent over the same row of carrots, and suddenly someone talks about their divorce.
I have heard things between those beds that I would never have heard over a dinner table.
Mm-hm.
And I have said a few things as well.

Can you give me an example of something you were able to say there?
I told Daniel that I was frightened of the letters from the bank.
I had a whole drawer of them, unopened.
He didn't give me any advice, he just said, bring them on Saturday, we'll open them after the watering.
So we did, one letter, one row of lettuce, one letter, one row of lettuce.

How did it feel to have them open at last?
Light, and a bit foolish.
Most of them were not even bad news.
I had carried that drawer around in my head for a year, and it was empty by lunchtime.

What would you tell somebody who has just moved here?
Go somewhere where there is a job to do with your hands.
Don't go to meet people, that is too much to ask of an evening.
Go to carry chairs, or to wash up, and the people will happen while you are busy.

Are there people who would not feel welcome in the garden?
I have thought about that a lot.
The path is not good enough for a wheelchair, and we have talked about it for two years.
And if you work on Saturdays, you only ever see the place when it is empty.
So yes, when we say that everyone is welcome, we mean everyone who can get through the gate at nine.

What are you doing about that?
We have asked the council for money for the path, and Rosa's grandson has drawn a plan.
Until then there is a Wednesday evening as well.
It is smaller and quieter, and I think I like it better.

How has your health been since you started?
My knees are worse and everything else is better.
My doctor asked what I had changed, and I said, I have a key to a shed.
She wrote that down, I saw her do it.

When you look at the photographs from that first summer, what do you see?
Somebody who is standing slightly outside the picture.
In the later ones you can hardly find me, because I am in the middle and everyone is in the way.
I prefer those.

What do you hope the next few years will bring?
I would like to see the pear tree carry fruit, and they say that takes five years.
I have never planned five years ahead for anything.
It is a small tree, but it is quite a large promise.

Is there anything I have not asked that you would like to add?
Only that I nearly said no to the beans.
I had the door half closed already, because I was embarrassed about the state of the hall.
I think about that quite often, how narrow that gap was.
Everything I have told you today came through it.
""".strip().split("\n\n")
]

RETURNS = [
    "",
    "Coming back to that, ",
    "Once more, so that I understand it, ",
    "Looking back now, ",
]
"""How the questions begin when the recording is longer than the interview."""
