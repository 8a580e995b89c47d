/*
 * Holds the teams that play cricket here and turns their lists of names into players. A name's
 * place in its list decides everything else about the player: the number in the id, the role, and
 * whether he plays or sits on the bench. Moving a name therefore changes all three, and a list has
 * to keep its sixteen names in the order of batting, then bench. Season code pairs the league
 * teams and nations with each other, and takes the namesakes and the clubs as ready pairs.
 */
import { team, type Team } from '../teams';

/** Eleven in batting order, four of them bowlers at its end, and five on the bench. */
export const CRICKET_TEAMS = [
  team(
    '101',
    'Mumbai Indians',
    'MI',
    '#004BA0',
    'Rohan Khanolkar, Devang Pandit, Aryan Sawant, Kabir Naik, Omkar Shinde, Sahil Mhatre, Tanay Joshi, Vedant Kale, Prathamesh More, Ninad Gaikwad, Siddhesh Patil, Ameya Rane, Chinmay Desai, Yashwant Pawar, Atharva Salvi, Soham Bhosale',
  ),
  team(
    '102',
    'Chennai Super Kings',
    'CSK',
    '#FACC15',
    'Arvind Subbu, Karthik Raman, Naveen Selvan, Dhruv Iyer, Hari Prasath, Vignesh Murali, Ashwath Balan, Sanjay Thangam, Gokul Anand, Pranav Sekar, Madhan Kumaran, Surya Elango, Deepak Nathan, Ajith Velan, Rishi Mohan, Bharath Pandian',
  ),
  team(
    '103',
    'Royal Challengers',
    'RCB',
    '#EC1C24',
    'Nikhil Gowda, Varun Hegde, Samarth Rao, Yash Kulkarni, Abhay Shetty, Darshan Bhat, Manoj Kamath, Chetan Naik, Puneeth Raju, Vinay Poojary, Kiran Acharya, Sudeep Pai, Anirudh Hebbar, Rakshith Nayak, Girish Murthy, Tejas Urs',
  ),
  team(
    '104',
    'Kolkata Knight Riders',
    'KKR',
    '#3A0CA3',
    'Arnab Sen, Ritwik Ghosh, Sourav Pal, Ishan Dutta, Anik Basu, Debjit Roy, Subhro Mitra, Kaustav Saha, Pritam Das, Sayan Bose, Niladri Kundu, Abir Chanda, Rohit Majumdar, Tathagata Nandy, Soumik Guha, Arka Lahiri',
  ),
  team(
    '105',
    'Delhi Capitals',
    'DC',
    '#0078BC',
    'Kunal Sehrawat, Aman Rathi, Parth Malhotra, Lakshay Dagar, Mayank Tyagi, Hitesh Solanki, Ankit Dabas, Vikas Tomar, Nitin Phogat, Sumit Kadian, Deepanshu Rana, Gaurav Bisht, Himanshu Negi, Pulkit Arora, Tushar Saini, Ayush Mehra',
  ),
  team(
    '106',
    'Punjab Kings',
    'PBKS',
    '#DD1F2E',
    'Gurnoor Sidhu, Harman Gill, Jaspreet Brar, Tanveer Sandhu, Manjot Dhillon, Arshdeep Grewal, Ravinder Mann, Sukhman Bajwa, Balraj Virk, Navdeep Aulakh, Prabhjot Cheema, Gagan Toor, Inder Pannu, Karan Sohal, Simran Dhaliwal, Yuvraj Randhawa',
  ),
  team(
    '107',
    'Sunrisers Hyderabad',
    'SRH',
    '#FF822A',
    'Tejas Reddy, Rahul Varma, Vamsi Naidu, Akhil Rao, Charan Goud, Sai Teja, Nithin Chary, Bhargav Raju, Rohith Yadav, Manish Kolli, Srikar Pothula, Ganesh Mudiraj, Vishal Banala, Harsha Vemula, Pavan Dasari, Kranthi Bandi',
  ),
  team(
    '108',
    'Gujarat Titans',
    'GT',
    '#1C1C1C',
    'Harsh Patel, Jay Solanki, Mihir Desai, Dhaval Shah, Chirag Trivedi, Parth Gohil, Smit Rathod, Kishan Vaghela, Urvil Parmar, Nirav Chauhan, Hardik Zala, Jignesh Barot, Manan Bhatt, Vivek Jadeja, Romil Dave, Tirth Panchal',
  ),
];

/**
 * The order is relied on: the five-day match in progress takes the first two, and the rainy one
 * the third and fourth. Four nations also make two matches a round, one round for each cup. Some
 * of the names in the first squad are in league squads too, but get another id here because the
 * team's id is part of it.
 */
export const CRICKET_NATIONS = [
  team(
    '201',
    'India',
    'IND',
    '#1D4ED8',
    'Rohan Khanolkar, Arvind Subbu, Nikhil Gowda, Gurnoor Sidhu, Omkar Shinde, Mihir Desai, Vignesh Murali, Balraj Virk, Bhargav Raju, Sayan Bose, Nitin Phogat, Arnab Sen, Chirag Trivedi, Darshan Bhat, Gokul Anand, Urvil Parmar',
  ),
  team(
    '202',
    'Australia',
    'AUS',
    '#D4A017',
    'Jack Merrow, Tom Halloran, Liam Prentice, Noah Whitcombe, Cooper Laidlaw, Ryan Mackie, Angus Delaney, Blake Torrens, Mitch Garrow, Lachlan Pike, Jed Corrigan, Harvey Sloane, Beau Atwell, Zane Kirwan, Flynn Dorsett, Darcy Hume',
  ),
  team(
    '203',
    'England',
    'ENG',
    '#1E3A8A',
    'Harry Coldwell, Ben Ashdown, Will Thackray, Sam Ridley, George Fenwick, Ollie Marchbank, Joe Harcastle, Luke Wainford, Callum Stroud, Alfie Penrose, Max Ollerton, Toby Granger, Jamie Selwood, Freddie Lyle, Ned Bramhall, Dan Overbury',
  ),
  team(
    '204',
    'New Zealand',
    'NZ',
    '#111827',
    'Finn Marlow, Caleb Tait, Josh Rangi, Luke Harwood, Tane Parata, Reuben Kells, Ethan Southgate, Mason Hohepa, Isaac Dunmore, Corey Vail, Jonty Ruru, Theo Lockyer, Zac Pomare, Hamish Birch, Lewis Tanner, Kahu Edmonds',
  ),
];

/** Nations with one short name. */
export const NAMESAKES: [Team, Team] = [
  team(
    '205',
    'South Africa',
    'SA',
    '#15803D',
    'Ruan Visagie, Thabo Mokoena, Pieter Lourens, Sipho Radebe, Dewald Krige, Lwazi Dube, Jaco Theron, Kagiso Molefe, Andre Naude, Bongani Zulu, Heinrich Brink, Lungelo Khoza, Marco Steyl, Themba Nkosi, Wian Roux, Zander Louw',
  ),
  team(
    '206',
    'Saudi Arabia',
    'SA',
    '#4D7C0F',
    'Faisal Qureshi, Abdul Wahid, Imran Yousaf, Haseeb Ghafoor, Usman Najeeb, Zain Abidin, Kashif Siddique, Shahzad Amin, Waji Hasan, Ishtiaq Ahmad, Adil Butt, Manan Ali, Saad Khan, Hisham Sheikh, Naveed Alam, Umair Shahid',
  ),
];

/** Clubs with the longest names. */
export const CLUB_TEAMS: [Team, Team] = [
  team(
    '301',
    'Thiruvananthapuram Mariners',
    'TRVM',
    '#0F766E',
    'Adithya Kurup, Bimal Pillai, Cyril Varkey, Dinesh Unni, Eldho Paulose, Febin Thomas, Gireesh Menon, Hafiz Kunju, Irfan Koya, Jithin Das, Kiran Babu, Libin Jose, Midhun Raj, Nikhil Nair, Ohmkar Shenoy, Prejith Warrier',
  ),
  team(
    '302',
    'Visakhapatnam Steel Chargers',
    'VSSC',
    '#9F1239',
    'Anil Pydi, Balu Gollapalli, Chandu Relangi, Dorababu Kona, Eswar Majji, Ganga Raju, Hemanth Palla, Jagan Botcha, Kalyan Tammineni, Lokesh Gudivada, Mohan Seethal, Naresh Yerra, Prasad Vasupalli, Ramana Koppala, Satish Duvvada, Uday Bhogi',
  ),
];

export type Role = 'BAT' | 'WK' | 'AR' | 'BOWL';
/**
 * One player as a member of one team. The id, not the name, says who it is: somebody listed by a
 * league team and by a nation has one name and two ids.
 */
export interface CricketPlayer {
  playerId: string;
  name: string;
  role: Role;
}

/**
 * Roles by place in the squad, sixteen in all. Places 0 to 10 are the eleven: four BAT, one WK,
 * two AR and four BOWL. Places 11 to 15 are the bench, with two BOWL and one of each other role. A
 * change here has to keep the eleven first, and applies to every team at once.
 */
const ROLES: Role[] = [
  ...(['BAT', 'BAT', 'BAT', 'BAT', 'WK', 'AR', 'AR', 'BOWL', 'BOWL', 'BOWL', 'BOWL'] as const),
  ...(['BAT', 'WK', 'AR', 'BOWL', 'BOWL'] as const),
];
/**
 * Must match the length of the first row of ROLES, or a player from the bench would bat or a
 * bowler would be left out.
 */
const ELEVEN = 11;

/**
 * Builds the players anew at each call, so compare them by playerId or by value, not by identity.
 * Ids count from 1 and are padded to two digits: in team 101 the first is 10101 and the sixteenth
 * 10116. A squad may not be longer than ROLES, since a seventeenth name would have no role and the
 * exclamation mark hides that from the type checker.
 */
export const squadOf = ({ teamId, players }: Team): CricketPlayer[] =>
  players.map((name, i) => ({
    playerId: `${teamId}${String(i + 1).padStart(2, '0')}`,
    name,
    role: ROLES[i]!,
  }));

/** Those who play, in the order in which they bat. */
export const elevenOf = (team: Team) => squadOf(team).slice(0, ELEVEN);
